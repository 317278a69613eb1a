#include "game/social/ParseCloudClient.h"

#include <nlohmann/json.hpp>

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

constexpr std::string_view kTag = "http_request";

// A backend's error may be a text, or an object that says more.
std::string TextIn(const engine::Json& reply, const char* name) {
    const auto found = reply.find(name);
    if (found == reply.end() || found->is_null()) return "";
    return found->is_string() ? found->get<std::string>()
                              : found->dump(-1, ' ', false, engine::Json::error_handler_t::replace);
}

CloudResultData ReadReply(const engine::WebRequest& request) {
    if (request.NetworkError()) {
        LogV2::Log(kTag, "Error While Sending url: " + request.Url() + " error: " + request.Error());
        return {CloudResultData::kNetworkError, "NetworkError : " + request.Error(), {}};
    }
    const engine::Json reply = engine::Json::parse(request.Text(), nullptr, false);
    if (!reply.is_object()) throw std::runtime_error("the reply of " + request.Url() + " is no JSON object");
    const auto result = reply.find("result");
    const auto code = reply.find("code");
    const int status = request.HttpError() ? request.Status() : 0;
    return {.code = code != reply.end() && code->is_number() ? code->get<int>() : status,
            .error = TextIn(reply, "error"),
            .result = result != reply.end() && result->is_object() ? result->dump() : ""};
}

engine::Task<CloudResultData> Send(engine::WebRequestRef request) {
    co_await request->Send();
    co_return ReadReply(*request);
}

struct SharedCloudCall {
    engine::Task<CloudResultData> data;
    double timeRequest = 0;
};
const engine::PerRun<std::map<std::pair<std::string, std::string>, SharedCloudCall>>
    sharedCalls;  // by function and key

}  // namespace

void ParseCloudClient::Init() {
    if (!serverURL.empty()) return;
    applicationID = "GAME_V2_APPLE";
    serverURL = ConfigManager::Instance().GameConfigsFrb().newParseUrl + "/GAME_V2_APPLE/parse/";
    LogV2::Log(kTag, "Connect to Server Parse:" + serverURL);
}

engine::Task<CloudResultData> ParseCloudClient::CallCloudFunctionAsync(const std::string& function,
                                                                       std::string parameters) {
    Init();
    auto request =
        engine::WebRequest::PostJson(serverURL + "functions/" + engine::EscapeUrl(function), std::move(parameters));
    request->SetHeader("X-Parse-Application-Id", applicationID);
    request->SetTimeout(kPatience);
    return Send(std::move(request));
}

engine::Task<CloudResultData> ParseEngine::CallFunctionAsync(const std::string& name, std::string parameters,
                                                             bool isForceRequest) {
    std::vector<std::string> parts = engine::Split(name, "|");
    parts.resize(2, parts.empty() ? "" : parts[0]);
    SharedCloudCall& call = (*sharedCalls)[{parts[0], parts[1]}];
    const double now = engine::TheClock().RealWithSleep();
    const bool isShared = call.data && !isForceRequest && now - call.timeRequest < timeOut;
    if (!isShared) call = {ParseCloudClient::Instance().CallCloudFunctionAsync(parts[0], std::move(parameters)), now};
    LogV2::Log(kTag, engine::Format("{0} ============== keyDict: {1} request {2} timeRequest: {3}",
                                    isShared ? "GET" : "REQUEST", parts[1], parts[0], now - call.timeRequest));
    return call.data;
}

}  // namespace game
