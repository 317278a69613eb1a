#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

// Plays a clip once, a while after it appeared.
class SmokeEffect : public engine::Component {
public:
    engine::Ref<engine::Animator> anm;
    float time = 0;
    DESCRIBED(SmokeEffect, anm, time)

private:
    void OnEnabled() override { Start(Play()); }
    engine::Routine Play();
};

}  // namespace game
