/*
 * Posts one named event as a form and turns the answer, or the failure, into a ResultData. The
 * advertising id is fetched in the background and kept for the run, so events sent before it
 * arrives carry an empty one.
 */
#include "game/sdk/inhouse/FunnelAnalytics.h"

#include "engine/base/json/Json.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/web/WebRequest.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {
namespace {

const engine::PerRun<std::string> advertisingId;

engine::Task<> AskForAdvertisingId() {
    std::string id = co_await platform::RequestAdvertisingId();
    if (id.empty()) engine::LogWarning("Problem when getting adsId");
    *advertisingId = std::move(id);
}

// Never waits, so the first event of a run has none.
std::string GetAdvertisingID() {
    // As long as the id is empty, each event asks again, so a request that brought nothing is
    // repeated with the next event.
    if (advertisingId->empty()) AskForAdvertisingId();
    return *advertisingId;
}

}  // namespace

engine::Task<FunnelAnalytics::ResultData> FunnelAnalytics::LogEventFunnel(std::string name) {
    ResultData result;
    const std::string url = engine::TheSettings().Text("analytics.funnel_url");
    // Without an address nothing is sent, and the caller gets the initial -102 with no detail.
    if (url.empty()) co_return result;
    const engine::WebHeaders form{
        {"event_name", name},
        {"version", GameConst::VERSION},
        {"advertising_id", GetAdvertisingID()},
        {"device_id", engine::TheDevice().id},
        {"appsflyer_id", ConfigManager::Instance().GameConfigsFrb().defaultConfig.APPSFLYER_PACKAGE_NAME},
        {"platform", "android"}};
    const auto request = engine::WebRequest::PostForm(url, form);
    co_await request->Send();

    if (request->NetworkError()) {
        result.detail = request->Error();
    } else if (const engine::Problems problems = engine::ReadJson(result, request->Text()); !problems.empty()) {
        // Replaces the whole result, so that no half-read fields remain beside the -101. A network
        // error keeps the initial -102.
        result = {-101, ToText(problems), {}};
    }
    if (!result.detail.empty()) engine::Log("the funnel event " + name + " failed: " + result.detail);
    co_return result;
}

}  // namespace game
