#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"

namespace game::zrm {

enum class RestType : int { GET = 0, POST = 1, PUT = 2, DELETE = 3 };

// What the headers of an answer say about timing and sampling. Times are milliseconds since 1970.
struct Observability {
    bool samplingStatus = false;
    int samplingValue = 0;
    std::optional<std::int64_t> clientSent, serverReceived, serverSent;
};

// The outcome of a call, whatever became of it.
struct HttpResponse {
    std::string Data;
    std::int64_t Size = 0;
    std::string ContentEncoding;
    int StatusCode = 0;    // 0 when no answer came
    int ResponseCode = 0;  // 1000 for status 200, 408 for a time-out, the service's code, 3007 without one, else 0
    bool HasError = true;
    std::string ErrorMessage, ErrorDetail;
    Observability observability;
};

// The transport to the content service. Its headers go with every call, as they stand when that is sent.
class RestAPIHandlerAsync {
public:
    static constexpr const char* kTokenHeader = "x-access-token";

    void SetHeader(const std::string& name, std::string value) { headers_[name] = std::move(value); }
    void AddHeader(const std::string& name, std::string value) {  // unless there is one of that name
        if (!headers_.Has(name)) SetHeader(name, std::move(value));
    }
    void RemoveHeader(const std::string& name) { headers_.Remove(name); }
    void ClearHeader() { headers_.clear(); }
    std::string DumpHeader() const;  // without the token's value

    engine::Task<HttpResponse> AsyncCallApi(const std::string& url, RestType method,
                                            const std::string& json = {}) const;

    float timeout = 60;  // seconds

private:
    engine::OrderedMap<std::string, std::string> headers_;
};

}  // namespace game::zrm
