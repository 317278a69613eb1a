#include "game/content/client/RestAPIHandlerAsync.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/content/SdkResponse.h"
#include "game/content/Utils.h"

namespace game::zrm {

// The body of an answer whose status is not 200.
struct ErrorResponse {
    struct Error {
        int code = 0;
        std::string message, detail;
        DESCRIBED(Error, code, message, detail)
    };
    Error error;
    DESCRIBED(ErrorResponse, error)
};

namespace {

using engine::WebRequest;

engine::WebRequestRef Make(const std::string& url, RestType method, const std::string& json) {
    switch (method) {
        case RestType::POST: return WebRequest::PostJson(url, json);
        case RestType::PUT: return WebRequest::Put(url, json, "application/json");
        case RestType::DELETE: return WebRequest::Delete(url);
        default: return WebRequest::Get(url);
    }
}

Observability ObservabilityOf(const WebRequest& request) {
    const auto time = [&](const std::string& name) {
        return engine::ParseNumber<std::int64_t>(request.Header("x-honeycomb-timestamp-" + name));
    };
    return {engine::SameInAnyCase(request.Header("x-honeycomb-sampling-status"), "true"),
            engine::ParseNumber<int>(request.Header("x-honeycomb-sampling-value")).value_or(0), time("client-sent"),
            time("server-received"), time("server-sent")};
}

void ReadError(HttpResponse& response) {
    ErrorResponse body;
    if (const engine::Problems problems = engine::ReadJson(body, response.Data); !problems.empty()) {
        response.ErrorMessage = "the answer with status " + std::to_string(response.StatusCode) + " cannot be read";
    } else if (body.error.code > 0) {
        response.ResponseCode = body.error.code;
        response.ErrorMessage = body.error.message;
        response.ErrorDetail = body.error.detail;
    } else {
        response.ResponseCode = static_cast<int>(ResultCode::ServerUnknownError);
        response.ErrorMessage = "Server Unknown Error";
    }
}

// The engine has already unpacked the body.
HttpResponse Read(const WebRequest& request) {
    HttpResponse response;
    response.StatusCode = request.Status();
    if (request.Error().ends_with("timed out")) {
        response.ResponseCode = 408;
        response.ErrorMessage = "Request timeout";
        return response;
    }
    if (request.NetworkError()) {
        response.ErrorMessage = Utils::IsInternetReachable() ? request.Error() : "No internet connection to call api";
        return response;
    }
    response.Data = request.Text();
    response.Size = engine::ParseNumber<std::int64_t>(request.Header("Content-Length")).value_or(0);
    response.ContentEncoding = request.Header("Content-Encoding");
    response.observability = ObservabilityOf(request);
    response.HasError = response.StatusCode != 200;
    if (response.HasError) ReadError(response);
    else response.ResponseCode = static_cast<int>(ResultCode::Success);
    return response;
}

engine::Task<HttpResponse> Send(engine::WebRequestRef request) {
    const std::string code = "[" + Utils::RandomCode(2) + "] ", api = engine::WithoutQuery(request->Url());
    ZrmDebug::Log(code + "Call Api " + api);
    co_await request->Send();
    HttpResponse response = Read(*request);
    if (response.HasError)
        ZrmDebug::Error(code + "Sending error, api: " + api + "\nException: " + response.ErrorMessage);
    co_return response;
}

}  // namespace

engine::Task<HttpResponse> RestAPIHandlerAsync::AsyncCallApi(const std::string& url, RestType method,
                                                             const std::string& json) const {
    const engine::WebRequestRef request = Make(url, method, json);
    for (const auto& [name, value] : headers_) {
        // A token is the service's text; a line break in it must not become a header of its own.
        if (value.find_first_of("\r\n") == value.npos) request->SetHeader(name, value);
        else ZrmDebug::Error("Cannot add header, key: " + name);
    }
    request->SetTimeout(timeout);
    return Send(request);
}

std::string RestAPIHandlerAsync::DumpHeader() const {
    std::string text = "Header(" + std::to_string(headers_.size()) + ")\n";
    for (const auto& [name, value] : headers_)
        text += "    " + name + " = { " + (name == kTokenHeader ? "****" : value) + " }\n";
    return text;
}

}  // namespace game::zrm
