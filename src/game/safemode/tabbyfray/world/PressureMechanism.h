#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"

namespace engine {
class Collider;
}  // namespace engine

namespace game::tabbyfray {

// A plate that only a heavy hero presses down. It opens something, once.
class PressureMechanism final : public engine::Component {
public:
    engine::Ref<engine::Entity> triggerObj;
    engine::Ref<engine::Sprite> newSprite;  // the plate's picture once it is pressed
    bool CanTrigger(const engine::Collider& other) const;
    void TriggerMechanism();
    DESCRIBED(PressureMechanism, triggerObj, newSprite)

private:
    void OnContactStay(const engine::Contact& contact) override;
    bool hasTriggered = false;
};

}  // namespace game::tabbyfray
