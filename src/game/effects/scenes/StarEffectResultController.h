#pragma once
#include "engine/scene/Component.h"

namespace game {

class CurveMoveAnimation;

// Flies the stars, or the crowns, that a play has earned to their places on the result.
class StarEffectResultController : public engine::Component {
public:
    std::vector<engine::Ref<CurveMoveAnimation>> listStarEffect, listCrownEffect;

    // 1 to 3 are stars, 4 to 6 one to three crowns. Another call drops the callback of this one.
    void Play(int stars, engine::Delegate<void()> OnCompleteCb = {});
    DESCRIBED(StarEffectResultController, listStarEffect, listCrownEffect)

private:
    engine::Routine Fly(int currentStars, engine::Delegate<void()> OnComplete);
    engine::Started starAnimation;
};

}  // namespace game
