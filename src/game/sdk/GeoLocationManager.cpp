#include "game/sdk/GeoLocationManager.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/scene/StartUp.h"
#include "engine/web/WebRequest.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/SystemLanguage.h"

namespace game {
namespace {

constexpr const char* GEOLOCATION_KEY = "geolocation";
constexpr const char* BACKUP_CODE = "backup_country_code";
constexpr float kTimeout = 10;  // seconds

// Nothing where the country is missing: the service also answers when it does not know the address.
std::optional<CountryCodeModel> Parse(const std::string& text) {
    CountryCodeModel place;
    const bool isFound = engine::ReadJson(place, text).empty() && !place.countryCode.empty();
    return isFound ? std::optional(place) : std::nullopt;
}

// The last good answer, else the one that the game came with.
std::string GetLocalLocation() {
    const std::string saved = engine::ThePreferences().Text(GEOLOCATION_KEY);
    return saved.empty() ? engine::TheResources().Read("config/geolocation", ".json").value_or("") : saved;
}

AT_LOAD(engine::AtStart(engine::StartPhase::BeforeFirstScene, [] { GeoLocationManager::Instance().Initialize(); }));

}  // namespace

void GeoLocationManager::Initialize() {
    const std::string forced = developer::ForcedCountry(), code = forced.empty() ? "us" : forced;
    CountryCode = CountryCodeModel{code, code};
    waitingRequest = forced.empty();
    if (!waitingRequest) return;
    const auto request = engine::WebRequest::Get(GameConfigModel::CHECK_GEO_IP_URL());
    request->SetTimeout(kTimeout);
    request->Send([this](engine::WebRequest& answer) {
        if (!answer.Succeeded()) engine::LogWarning("[GeoLocationManager]no location: " + answer.Error());
        OnCompletedRequest(answer.Succeeded(), answer.Text());
    });
}

void GeoLocationManager::OnCompletedRequest(bool ok, const std::string& text) {
    engine::Preferences& preferences = engine::ThePreferences();
    CountryCode = ok ? Parse(text) : std::nullopt;
    if (CountryCode) {
        LogV2::Log("deviceinfo", "SAVE LOCATION");
        preferences.SetText(GEOLOCATION_KEY, text);
    } else {
        CountryCode = Parse(GetLocalLocation()).value_or(CountryCodeModel());
    }
    preferences.SetText(BACKUP_CODE, CountryCode->countryCode);
    preferences.Save();
    LogV2::Log("deviceinfo", "[GeoLocationManager]location ready: " + CountryCode->countryCode);
    waitingRequest = false;
}

std::string GeoLocationManager::FoundCountry() const {
    const std::string forced = developer::ForcedCountry();
    if (!forced.empty()) return engine::ToLower(forced);
    const auto place = Parse(engine::ThePreferences().Text(GEOLOCATION_KEY));
    return place ? engine::ToLower(place->countryCode) : "";
}

std::string GeoLocationManager::GetCountryCode() const {
    for (const std::string& code : {developer::ForcedCountry(), CountryCode ? CountryCode->countryCode : "",
                                    engine::ThePreferences().Text(BACKUP_CODE)}) {
        if (!code.empty()) return engine::ToLower(code);
    }
    const std::string_view language = SystemLanguage::Current().tag;
    return language == "ja" ? "jp" : language == "ko" ? "kr" : language == "vi" ? "vn" : "";
}

}  // namespace game
