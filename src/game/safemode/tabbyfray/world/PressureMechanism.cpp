#include "game/safemode/tabbyfray/world/PressureMechanism.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/PlayerStateSystem.h"

namespace game::tabbyfray {

void PressureMechanism::OnContactStay(const engine::Contact& contact) {
    if (CanTrigger(contact.other)) TriggerMechanism();
}
bool PressureMechanism::CanTrigger(const engine::Collider& other) const {
    const auto* state = other.Owner().Get<PlayerStateSystem>();
    return !hasTriggered && other.Owner().layer == kPlayerLayer && state &&
           state->CurrentState() == E_PlayerState::Heavy;
}
void PressureMechanism::TriggerMechanism() {
    if (!triggerObj) return engine::LogError("压力机关触发对象未绑定");
    if (auto* opens = triggerObj->Get<engine::Animator>()) opens->PlayFrom("PressureDoor", 0);
    hasTriggered = true;
    auto* renderer = Owner().Get<engine::SpriteRenderer>();
    if (renderer && newSprite) renderer->sprite = newSprite;
}

}  // namespace game::tabbyfray
