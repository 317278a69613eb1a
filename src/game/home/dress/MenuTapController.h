#pragma once
#include "engine/scene/Entity.h"
#include "engine/scene/Pool.h"

namespace game {

// Answers each touch on the menu with a click and a small light, except touches on the buttons of the bottom bar.
class MenuTapController : public engine::Component {
public:
    engine::Ref<engine::Entity> _tapEffectPref;
    engine::Vec3 _effectScale{1};
    DESCRIBED(MenuTapController, _tapEffectPref, _effectScale)

private:
    void OnFrame() override;
    void Answer(engine::Vec2 tapPosition);
    static bool IsClickingOnBottomBar(engine::Vec2 tapPosition);
    engine::Pool _tapEffectPool;
};

}  // namespace game
