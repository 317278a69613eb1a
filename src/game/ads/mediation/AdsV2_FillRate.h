#pragma once
#include "engine/base/OrderedMap.h"
#include "game/ads/AdsEvent.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A display of how many interstitial show calls ended in a shown ad, in all and by network.
class AdsV2_FillRate : public engine::Component {
public:
    engine::Ref<engine::Label> fillRateUI;
    int showCount = 0, successCount = 0;
    DESCRIBED(AdsV2_FillRate, fillRateUI)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void HandleEvent(const AdsEvent& event);
    void Refresh() const;

    engine::OrderedMap<std::string, int> successes_;
};

}  // namespace game
