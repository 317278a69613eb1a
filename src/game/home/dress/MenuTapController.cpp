/*
 * Answers each new touch on the menu with a click sound and a pooled effect at that spot, except
 * on the icons of the bottom bar.
 */
#include "game/home/dress/MenuTapController.h"

#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

void MenuTapController::OnFrame() {
    for (const engine::Touch& touch : engine::TheInput().Touches()) {
        if (touch.phase == engine::TouchPhase::Began && !IsClickingOnBottomBar(touch.position)) Answer(touch.position);
    }
}

void MenuTapController::Answer(engine::Vec2 tapPosition) {
    AudioEffectManager::Instance().PlayButtonClickSound();
    engine::Entity& effect = _tapEffectPool.Take(*_tapEffectPref, &Owner());
    effect.SetLocalPosition({engine::Canvas::PointOn(Owner(), tapPosition), 0});
    effect.SetLocalScale(_effectScale);
    // A pooled effect may have played before, so it has to start over.
    if (engine::Particles* particles = effect.Get<engine::Particles>()) particles->Restart();
    // The effect goes back to the pool after a second.
    StartStep(_tapEffectPool.ReturnAfter(1, effect));
}

bool MenuTapController::IsClickingOnBottomBar(engine::Vec2 tapPosition) {
    // Looks at everything hit at the point, so an icon counts even beneath another object.
    return std::ranges::any_of(engine::ThePointers().HitsAt(tapPosition),
                               [](const engine::PointerHit& hit) { return hit.object->tag == "NavigationIcon"; });
}

}  // namespace game
