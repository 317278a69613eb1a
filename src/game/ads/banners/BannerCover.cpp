#include "game/ads/banners/BannerCover.h"

#include "game/ads/AdsHelperV2.h"
#include "game/ads/banners/BannerController.h"

namespace game {
namespace {

engine::PerRun<int> covers;

}  // namespace

bool BannerCover::IsUp() { return *covers > 0; }

void BannerCover::OnEnabled() {
    ++*covers;
    AdsHelperV2::HideBanner(true);
}

void BannerCover::OnDisabled() {
    if (--*covers == 0 && BannerController::IsAsked()) AdsHelperV2::ShowBanner(Owner().name, "", true);
}

}  // namespace game
