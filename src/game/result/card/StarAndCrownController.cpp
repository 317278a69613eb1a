#include "game/result/card/StarAndCrownController.h"

#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"
#include "game/audio/AudioEffectManager.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/Stars.h"

namespace game {

using namespace engine;

void StarAndCrownController::OnCreated() {
    for (const Ref<Entity>& icon : _starsAndCrowTransform) icon->SetLocalScale(Vec3(0));
    if (TheCounter().star > kStars) return;
    for (const auto* parts : {&_starsAndCrowTransform, &_starAndCrowBG}) {
        for (std::size_t crown = kStars; crown < parts->size(); ++crown) (*parts)[crown]->SetActive(false);
    }
}

Routine StarAndCrownController::ShowStarAndCrow(int sumOfStarAndCrow, float animTime) {
    for (int i = 0; const Ref<Entity>& icon : _starsAndCrowTransform) {
        icon->SetActive(true);
        if (i >= sumOfStarAndCrow) continue;
        ScaleTo(*icon, 1.0f, animTime).SetEase(Ease::Linear);
        AudioEffectManager::Instance().PlayStarAndCrowSound(i++);
        co_await Seconds(animTime);
    }
}

}  // namespace game
