#include "game/ads/mediation/AdsV2_Mockup.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/kit/utilities/Async.h"

namespace game {

void AdsV2_Mockup::Later(float seconds, engine::Delegate<void()> call) {
    Async::Call(
        [self = engine::Ref(this), call] {
            if (self) call();
        },
        seconds);
}

bool AdsV2_Mockup::Inter_Request() {
    if (!AdsNetworkBase::Inter_Request()) return false;
    constexpr int kSteps = 100'000;
    const bool succeeds = cacheSuccessProbability >= static_cast<float>(engine::TheRandom().Int(0, kSteps)) / kSteps;
    Later(engine::TheRandom().Float(minResponseTime, maxResponseTime), [this, succeeds] {
        hasCached_ = succeeds;
        succeeds ? Inter_OnRequestSuccess() : Inter_OnRequestFail({});
    });
    return true;
}

bool AdsV2_Mockup::Inter_Show() {
    if (!AdsNetworkBase::Inter_Show()) return false;
    hasCached_ = false;
    const bool succeeds = engine::TheRandom().Float() <= showSuccessProbability;
    Later(0.1f, [this, succeeds] { succeeds ? Inter_OnShowSucess() : Inter_OnShowFail({}); });
    return true;
}

void AdsV2_Mockup::Inter_OnShowSucess() {
    if (mockupUI) mockupUI->SetActive(true);
    AdsNetworkBase::Inter_OnShowSucess();
    if (engine::TheRandom().Float() <= clickProbability) Inter_OnAdsClick();
    Later(engine::TheRandom().Float(minCloseTime, maxCloseTime), [this] { Inter_OnAdsClosed(); });
}

void AdsV2_Mockup::Inter_OnAdsClosed() {
    if (mockupUI) mockupUI->SetActive(false);
    AdsNetworkBase::Inter_OnAdsClosed();
}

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
