#include "game/sdk/services/TovPassport.h"

#include <nlohmann/json.hpp>

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/web/WebRequest.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/SystemLanguage.h"
#include "game/sdk/services/EventGateway.h"
#include "game/sdk/services/WebRequestHelper.h"
#include "platform/analytics/AnalyticsKits.h"

namespace game {

// The geolocation service's answer, all as text.
struct GeoData {
    std::string country, lat, lon, query;
    DESCRIBED(GeoData, country, lat, lon, query)
};

struct TovPassportResponseData {
    struct Ids {
        std::string tovId;
        DESCRIBED(Ids, tovId)
    };
    Ids data;
    DESCRIBED(TovPassportResponseData, data)
};

using engine::ThePreferences;

std::string TovPassport::LANGUAGE() { return SystemLanguage::Current().code; }

engine::Task<> TovPassport::Init() {
    GAID = co_await platform::RequestAdvertisingId();
    ANDROID_ID = engine::TheDevice().id;
    TOV_DEVICE_ID = ThePreferences().Text(TOV_DEVICE_ID_KEY);
    if (TOV_DEVICE_ID.empty()) TOV_DEVICE_ID = GAID.empty() ? ANDROID_ID : GAID;
    ThePreferences().SetText(TOV_DEVICE_ID_KEY, TOV_DEVICE_ID);
    ThePreferences().Save();

    GetIP();
    if (ThePreferences().Has(TOV_ID_KEY)) FinishGetTovID(ThePreferences().Text(TOV_ID_KEY));
    else co_await AskForTovId("get-tov-id", Body(true));
}

engine::Task<> TovPassport::GetIP() {
    const auto request = engine::WebRequest::Get(GameConfigModel::CHECK_GEO_IP_URL());
    co_await request->Send();
    GeoData place;
    if (!request->Succeeded() || !engine::ReadJson(place, request->Text()).empty()) co_return;
    IPADDRESS = place.query;
    COUNTRY = place.country;
    LOCATION = {place.lat, place.lon};
}

void TovPassport::Login(const std::string& platform, const std::string& token) {
    if (eg_) eg_->LogUserLogin();
    AskForTovId("get-tov-id", Body(true, platform, token));
}

void TovPassport::LogOut() {
    if (eg_) eg_->LogUserLogout();
    AskForTovId("logout", Body(false));
}

std::string TovPassport::Body(bool withAccount, const std::string& platform, const std::string& token) const {
    const engine::Device& device = engine::TheDevice();
    const Location location = LOCATION.value_or(Location());
    engine::Json body;
    if (withAccount) body = {{"tovId", TOV_ID}, {"social", {{"socialToken", token}, {"socialPlatform", platform}}}};
    body["ids"] = {{"tovDeviceId", TOV_DEVICE_ID},
                   {"idfa", ""},
                   {"gaid", GAID},
                   {"idfv", ""},
                   {"firebaseUserPseudoId", ""},
                   {"appsflyerId", ThePreferences().Text("tov_appsflyer_id", TOV_DEVICE_ID)},
                   {"ironsourceId", ThePreferences().Text("tov_ironsource_id", TOV_DEVICE_ID)},
                   {"androidId", ANDROID_ID},
                   {"deviceModel", device.model},
                   {"deviceName", device.name},
                   {"graphicsDeviceId", 0},
                   {"graphicsDeviceVendorId", 0},
                   {"operatingSystem", device.system},
                   {"processorType", device.processor},
                   {"systemMemorySize", device.memory},
                   {"ipAddress", IPADDRESS},
                   {"location", {{"lat", location.lat}, {"lon", location.lon}}}};
    return body.dump(-1, ' ', false, engine::Json::error_handler_t::replace);
}

engine::Task<> TovPassport::AskForTovId(std::string path, std::string body) {
    const ResponseData response =
        co_await WebRequestHelper::Post(engine::TheSettings().Text("identity.url") + path, body);
    TovPassportResponseData answer;
    if (!response.error && engine::ReadJson(answer, response.data).empty() && !answer.data.tovId.empty()) {
        FinishGetTovID(answer.data.tovId);
        LogV2::Log("http_request", "[GetTovIdCallback] Get TovId Success: " + TOV_ID);
    } else if (!response.error || response.error->statusCode != 0) {
        ThePreferences().Delete(TOV_ID_KEY);  // the next start asks again; a lost connection says nothing about the id
        ThePreferences().Save();
    }
}

void TovPassport::FinishGetTovID(std::string id) {
    TOV_ID = std::move(id);
    ThePreferences().SetText(TOV_ID_KEY, TOV_ID);
    ThePreferences().Save();
    if (std::exchange(IsInitialized, true))
        return LogV2::LogWarning("[FinishGetTovID] TovPassport has already initialized");
    OnInitComplete("");
    OnChanged(TOV_ID);

    constexpr const char* kFirstOpen = "TOV_FIRST_OPEN_KEY";
    if (!ThePreferences().Has(kFirstOpen)) ThePreferences().SetText(kFirstOpen, engine::DateTime::UtcNow().ToText("G"));
    eg_ = TovSDK::GetService<EventGateway>();
    if (eg_ && eg_->IsInitialized) LogAppActivity();
    else if (eg_) eg_->OnInitComplete += {*this, [this](const std::string&) { LogAppActivity(); }};
}

void TovPassport::LogAppActivity() {
    eg_->LogAppClose();
    eg_->LogAppOpen();
    eg_->LogAppFirstOpen();
}

void TovPassport::OnAppFocused(bool hasFocus) {
    if (!hasFocus && eg_) eg_->PauseApp();
}

}  // namespace game
