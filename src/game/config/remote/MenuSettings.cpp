#include "game/config/remote/MenuSettings.h"

#include "engine/base/text/Text.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {

std::string ForceUpdateConfig::LinkUpdateGame() { return Singleton::GameInfo().AppStoreUrl; }

bool GameSpinoffConfig::CheckCountryShowBannerDay0(std::string_view countryCode) const {
    return std::ranges::find(countryEnableBannerDay0, engine::ToLower(countryCode)) != countryEnableBannerDay0.end();
}

}  // namespace game
