#include "game/sdk/GeoLocationManager.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"

namespace game {

std::string GeoLocationManager::GetCountryCode() const {
    const engine::Preferences& preferences = engine::ThePreferences();
    for (const std::string& code :
         {preferences.Text("gm_tool_force_country"), CountryCode ? CountryCode->countryCode : "",
          preferences.Text("backup_country_code")}) {
        if (!code.empty()) return engine::ToLower(code);
    }
    const std::vector<std::string>& languages = engine::TheDevice().languages;
    const std::string language = languages.empty() ? "" : engine::ToLower(languages[0]).substr(0, 2);
    return language == "ja" ? "jp" : language == "ko" ? "kr" : language == "vi" ? "vn" : "";
}

}  // namespace game
