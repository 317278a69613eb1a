#include "game/devtools/pages/GM_UrlConfig.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "game/sdk/GeoLocationManager.h"
#include "platform/browser/Browser.h"

namespace game {

void GM_UrlItemView::set(const std::string& name, const std::string& address) const {
    title->text = name;
    url->SetTextSilently(address);
}
void GM_UrlItemView::Open() const {
    if (!url->Text().empty()) platform::OpenUrl(url->Text());
}

void GM_UrlConfig::OnEnabled() {
    constexpr const char* kSheets[] = {"GM_GAME_CONFIG",  "GM_SONG_CONFIG",  "GM_SONGPACK_CONFIG",
                                       "GM_LEVEL_CONFIG", "GM_GACHA_CONFIG", "GM_QUEST_CONFIG"};
    for (std::size_t i = 0; i < std::size(kSheets); ++i) {
        items.at(i)->set(kSheets[i], engine::ThePreferences().Text(kSheets[i]));
    }
    countryCode->text = "Country code: " + GeoLocationManager::Instance().GetCountryCode();
}

}  // namespace game
