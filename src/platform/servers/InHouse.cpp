// The maker's small services: country, identity, analytics and prediction.
#include <fmt/format.h>

#include "engine/host/Device.h"
#include "platform/servers/Routes.h"
#include "platform/servers/SamplePlayers.h"

namespace platform::servers {
namespace {

Answer Country(const Request&) {
    const std::string& code = engine::TheDevice().country;
    return Answer::Of({{"status", "success"},
                       {"country", code == "US" ? "United States" : code},
                       {"countryCode", code},
                       {"region", "NL"},
                       {"regionName", "Nightland"},
                       {"city", "Moonhaven"},
                       {"lat", 47.25},
                       {"lon", -12.5},
                       {"timezone", "Etc/UTC"},
                       {"isp", "Sample Net"},
                       {"org", "Sample Net"},
                       {"query", "192.0.2.7"}});
}

// An id for the player, always the same for one device, or for one account on any device.
Answer Identity(const Request& request) {
    const Json body = request.BodyJson();
    const std::string device = body.at("ids").at("tovDeviceId");
    const std::string account = body.value("social", Json::object()).value("socialToken", "");
    const std::string id = fmt::format("tov-{:08x}", StableHash(account.empty() ? device : account));
    return Answer::Of({{"data", {{"tovId", id}, {"tovDeviceId", device}}}});
}

Answer Analytics(const Request& request) {
    for (const char* required : {"app_key", "device_id", "timestamp"}) request.Query(required);
    return Answer::Of({{"result", "Success"}});
}

Answer Funnel(const Request& request) {
    return Answer::Of({{"result_code", 1}, {"event_name", request.Form("event_name")}});
}

Answer Prediction(const Request& request) {
    const std::string authorization = request.Header("Authorization");
    if (!authorization.starts_with("AWS4-HMAC-SHA256 Credential=") || request.Header("x-amz-date").empty()) {
        return Answer::Of({{"message", "Missing Authentication Token"}}, 403);
    }
    request.BodyJson();
    const Json scores = Json::array({0.2, 0.1, 0.7, 0.4, 0.9, 0.1});
    return Answer::Of({{"outputs", {{"output", {{"dtype", "DT_FLOAT"}, {"floatVal", scores}}}}}});
}

AT_LOAD(AddRoute("GET", "/ip", &Country) && AddRoute("POST", "/api/v2/passport/get-tov-id", &Identity) &&
        AddRoute("POST", "/api/v2/passport/logout", &Identity) && AddRoute("GET", "/i", &Analytics) &&
        AddRoute("POST", "/analytics/logEventFN", &Funnel) &&
        AddRoute("POST", "/endpoints/result-screen/invocations", &Prediction));

}  // namespace
}  // namespace platform::servers
