#include "game/ads/mediation/AdsV2_Mockup.h"

#include "engine/base/math/Random.h"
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

}  // namespace game
