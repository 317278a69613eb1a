#include "game/effects/scenes/StarEffectResultController.h"

#include "game/effects/scenes/CurveMoveAnimation.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

constexpr float kPause = 0.1f, kFlight = 0.4f;  // seconds

}  // namespace

void StarEffectResultController::Play(int stars, engine::Delegate<void()> OnCompleteCb) {
    starAnimation.End();
    starAnimation = Start(Fly(stars, std::move(OnCompleteCb)));
}

engine::Routine StarEffectResultController::Fly(int currentStars, engine::Delegate<void()> OnComplete) {
    co_await engine::Seconds(kPause);
    const bool areCrowns = currentStars > kStars;
    int left = areCrowns ? currentStars - kStars : currentStars;
    for (const auto& flight : areCrowns ? listCrownEffect : listStarEffect) {
        if (left-- > 0 && flight && flight->Owner().Active()) flight->PlayAnimation({}, kFlight);
    }
    co_await engine::Seconds(kFlight);
    if (OnComplete) OnComplete();
}

}  // namespace game
