#include "game/ads/mediation/AdsV2_FillRate.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/ads/mediation/AdsV2.h"

namespace game {

void AdsV2_FillRate::OnEnabled() {
    AdsV2::eventHook() += {this, &AdsV2_FillRate::HandleEvent};
    Refresh();
}

void AdsV2_FillRate::OnDisabled() { AdsV2::eventHook() -= {this, &AdsV2_FillRate::HandleEvent}; }

void AdsV2_FillRate::HandleEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::INTER_SHOW_CALLED) {
        ++showCount;
    } else if (event.type == AdsEventType::INTER_SHOW_SUCCESS) {
        ++successes_[event.adsNetworkId];
        ++successCount;
    } else {
        return;
    }
    Refresh();
}

void AdsV2_FillRate::Refresh() const {
    if (!fillRateUI || showCount < 1) return;
    const auto rate = [this](int count) { return engine::RoundToInt(count * 10'000.0 / showCount) / 100.0; };
    std::string text = engine::Format("FillRate: {0}/{1} : {2}%\n", successCount, showCount, rate(successCount));
    for (const auto& [network, count] : successes_)
        text += engine::Format("{0} {1} : {2}%\n", network, count, rate(count));
    fillRateUI->SetText(std::move(text));
}

}  // namespace game
