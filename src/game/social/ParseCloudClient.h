#pragma once
#include "engine/base/json/Json.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// The reply of a cloud function.
struct CloudResultData {
    static constexpr int kNetworkError = -101;

    int code = 0;  // 0 when it went well; else the server's, the HTTP status where it gives none, or kNetworkError
    std::string error;
    std::string result;  // a JSON object; empty when there is none

    // The result as a record; null when there is none, or it does not fit.
    template <class T>
    std::shared_ptr<T> As() const {
        auto record = std::make_shared<T>();
        return !result.empty() && engine::ReadJson(*record, result, engine::kReplacingJson).empty() ? record : nullptr;
    }
};

// The client for the backend's cloud functions. The task of a reply that is no JSON object fails.
//
//     const CloudResultData reply = co_await ParseCloudClient::Instance().CallCloudFunctionAsync("GetTimeServer");
//     if (const auto time = reply.As<SyncTimeResult>()) ...
class ParseCloudClient : public SingletonOf<ParseCloudClient> {
public:
    static constexpr float kPatience = 30;  // seconds after which a silent server counts as out of reach

    void Init();  // takes the address from remote configuration; the first call does so
    engine::Task<CloudResultData> CallCloudFunctionAsync(const std::string& function, std::string parameters = "{}");

    std::string applicationID, serverURL;
};

// Shares calls: the same function with the same key, asked again within a minute, gets the first call's task.
struct ParseEngine {
    static constexpr double timeOut = 60;  // seconds

    // `name` is a function's, or "function|key".
    static engine::Task<CloudResultData> CallFunctionAsync(const std::string& name, std::string parameters = "{}",
                                                           bool isForceRequest = false);
};

}  // namespace game
