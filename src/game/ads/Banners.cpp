#include "game/ads/Banners.h"

#include "engine/files/Settings.h"

namespace game {

bool AdsHelperV2::CheckShowBanner(std::string_view placement) {
    return engine::TheSettings().Text("ads.banner") == placement;
}

}  // namespace game
