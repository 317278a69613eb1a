#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// The rain that the hero calls: while it is armed, the first fire that it touches goes out.
class RainSkill final : public engine::Component {
public:
    bool beActive = false;
    void PlaySmokeSound();
    void PlayHappySound();
    DESCRIBED(RainSkill, beActive, PlaySmokeSound, PlayHappySound)

private:
    void OnContactEnter(const engine::Contact& contact) override;
    void stopFire();
    engine::Ref<engine::Entity> fire;
};

}  // namespace game::tabbyfray
