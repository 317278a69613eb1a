#include "game/safemode/tabbyfray/world/BounceMushroom.h"

#include "engine/motion/animators/Animator.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/PlayerAction.h"
#include "game/safemode/tabbyfray/hero/PlayerStateSystem.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void BounceMushroom::OnContactStay(const engine::Contact& contact) {
    auto* hero = contact.other.Owner().Get<PlayerAction>();
    if (!hero || !CanTriggerBounce(contact.other)) return;
    ApplyBounce(*hero);
    PlayBounceEffects();
}
bool BounceMushroom::CanTriggerBounce(const engine::Collider& other) const {
    const auto* state = other.Owner().Get<PlayerStateSystem>();
    return engine::TheClock().time - lastBounceTime >= cooldown && other.Owner().layer == kPlayerLayer && state &&
           state->CurrentState() == E_PlayerState::Normal;
}
void BounceMushroom::ApplyBounce(PlayerAction& hero) {
    lastBounceTime = engine::TheClock().time;
    hero.ApplyBounce(bounceForce, resetVerticalVelocity);
}
void BounceMushroom::PlayBounceEffects() {
    if (!bounceSound.empty()) MusicMgr::Instance().PlaySound(bounceSound);
    if (bounceEffect) engine::Copy(*bounceEffect).SetPosition(Owner().Position());
    if (auto* _anim = Owner().Get<engine::Animator>()) _anim->SetTrigger("Bounce");
}

}  // namespace game::tabbyfray
