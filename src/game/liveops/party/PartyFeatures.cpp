/*
 * Names the files each feature wants fetched ahead, holds the current promo and song of the day,
 * and changes the promo's background in step with game time. The lists point at the feature's own
 * strings, so a caller can clear an address in place, and must not use a list after its feature is
 * gone.
 */
#include "game/liveops/party/PartyFeatures.h"

#include "engine/base/text/Text.h"
#include "game/assets/Resources2.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/player/TimeManager.h"

namespace game {

using enum BaseFeature::PropertyType;

BaseFeature::Preloads AlbumFeature::Preloaded() {
    return {{Image, &coverSquareUrl}, {Image, &coverSlantUrl}, {Image, &backgroundUrl}, {Image, &backgroundSpecialUrl}};
}
BaseFeature::Preloads AlbumPromoFeature::Preloaded() { return {{Image, &logoUrl}, {Image, &buttonImgUrl}}; }
BaseFeature::Preloads LoadingFeature::Preloaded() { return {{Image, &loadingUrl}, {Image, &indicatorUrl}}; }
BaseFeature::Preloads MainMenuFeature::Preloaded() {
    return {{Image, &backgroundUrl},
            {Image, &headerImageURL},
            {Image, &buttonPlayDecorImageUrl},
            {Bundle, &sceneVfxBundle}};
}
BaseFeature::Preloads ResultFeature::Preloaded() { return {{Image, &backgroundUrl}}; }
BaseFeature::Preloads SfxFeature::Preloaded() { return {{Audio, &soundPlayClickUrl}, {Audio, &bgmLoadingUrl}}; }
BaseFeature::Preloads SOTDFeature::Preloaded() { return {{Image, &logoUrl}}; }

// Gives the slot itself by reference, so that callers can set it as well as read it.
std::shared_ptr<SOTDFeature>& SOTDFeature::Current() {
    static engine::PerRun<std::shared_ptr<SOTDFeature>> current;
    return *current;
}

std::shared_ptr<AlbumPromoFeature>& AlbumPromoFeature::Current() {
    static engine::PerRun<std::shared_ptr<AlbumPromoFeature>> current;
    return *current;
}

// The feature must be alive at the call. After that only a weak pointer is held, and the loop ends
// at the first turn that finds it gone.
engine::Task<> AlbumPromoFeature::RefreshBg(std::weak_ptr<AlbumPromoFeature> feature) {
    const std::string listUrl = feature.lock()->backgroundUrl;
    if (!IsWebAddress(listUrl)) co_return;
    const auto list = std::make_shared<std::string>();
    co_await Resources2::Load_WebCache<std::string>(listUrl, [list](const auto& text) { *list = text; })->Done();
    // Line ends of either kind work: "\r\n" becomes two breaks, and the filter drops the blank
    // line between them.
    std::vector<std::string> urls = engine::Split(engine::Replace(*list, "\r", "\n"), "\n");
    std::erase_if(urls, std::not_fn(IsWebAddress));

    while (auto promo = urls.empty() ? nullptr : feature.lock()) {
        const double cycle = promo->backgroundCycleTime;
        const double passed = (TimeManager::Instance().GameTime() - promo->startAt).TotalSeconds();
        // With a cycle of 60, three addresses and 250 seconds passed, turns is 4, the second
        // address is shown (4 % 3 = 1) and the wait is 5 * 60 - 250 = 50 seconds. Before the start
        // passed is negative and turns stays 0. A cycle below 1 shows the first address and stops.
        const double turns = cycle < 1 ? 0 : std::max(std::floor(passed / cycle), 0.0);
        promo->currentBgUrl = urls[static_cast<std::size_t>(turns) % urls.size()];
        promo->OnBgChanged(promo->currentBgUrl);
        if (cycle < 1) co_return;
        // Let go before the wait, or this task would itself keep the feature alive and never end.
        promo = nullptr;
        co_await engine::RealSeconds((turns + 1) * cycle - passed);
    }
}

}  // namespace game
