#include "game/home/dress/MenuTapController.h"

#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

void MenuTapController::OnFrame() {
    const std::vector<engine::Touch>& touches = engine::TheInput().Touches();
    if (touches.empty() || touches.front().phase != engine::TouchPhase::Began ||
        IsClickingOnBottomBar(touches.front().position))
        return;
    AudioEffectManager::Instance().PlayButtonClickSound();
    engine::Entity& effect = _tapEffectPool.Spawn(*_tapEffectPref, Owner());
    effect.SetLocalPosition({engine::Canvas::PointOn(Owner(), touches.front().position), 0});
    effect.SetLocalScale(_effectScale);
    if (engine::Particles* particles = effect.Get<engine::Particles>()) particles->Restart();
    StartStep(_tapEffectPool.ReturnAfter(1, effect));
}

bool MenuTapController::IsClickingOnBottomBar(engine::Vec2 tapPosition) {
    return std::ranges::any_of(engine::ThePointers().HitsAt(tapPosition),
                               [](const engine::PointerHit& hit) { return hit.object->tag == "NavigationIcon"; });
}

}  // namespace game
