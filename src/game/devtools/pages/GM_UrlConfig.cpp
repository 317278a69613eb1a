#include "game/devtools/pages/GM_UrlConfig.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/devtools/pages/GM_UrlItemView.h"
#include "game/sdk/GeoLocationManager.h"

namespace game {

void GM_UrlConfig::OnEnabled() {
    constexpr const char* kSheets[] = {"GM_GAME_CONFIG",  "GM_SONG_CONFIG",  "GM_SONGPACK_CONFIG",
                                       "GM_LEVEL_CONFIG", "GM_GACHA_CONFIG", "GM_QUEST_CONFIG"};
    for (std::size_t i = 0; i < std::size(kSheets); ++i) {
        items.at(i)->set(kSheets[i], engine::ThePreferences().Text(kSheets[i]));
    }
    countryCode->text = "Country code: " + GeoLocationManager::Instance().GetCountryCode();
}

}  // namespace game
