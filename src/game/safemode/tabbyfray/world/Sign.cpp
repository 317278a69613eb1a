#include "game/safemode/tabbyfray/world/Sign.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"

namespace game::tabbyfray {

void Sign::OnFrame() {
    if (!signSprite) return;
    if (auto* _spr = signSprite->Get<engine::SpriteRenderer>()) _spr->SetEnabled(canPress);
    if (playerTrans) signSprite->SetLocalScale(playerTrans->LocalScale() * 2.0f);
}
void Sign::Let(bool press) {
    canPress = press;
    auto* _animator = signSprite ? signSprite->Get<engine::Animator>() : nullptr;
    if (!_animator) return;
    _animator->SetEnabled(press);
    if (press) _animator->PlayFrom("SpaceChange", 0);
}
void Sign::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().tag == "Interactable") Let(true);
}
void Sign::OnContactExit(const engine::Contact&) { Let(false); }

}  // namespace game::tabbyfray
