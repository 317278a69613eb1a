#include "game/safemode/tabbyfray/world/RespawnPoint.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/hero/PlayerAction.h"

namespace game::tabbyfray {

void RespawnPoint::OnContactEnter(const engine::Contact& contact) {
    if (!isActivated && contact.other.Owner().tag == "Player") Activate();
}
void RespawnPoint::Activate() {
    isActivated = true;
    if (auto* renderer = Owner().Get<engine::SpriteRenderer>()) {
        if (activatedSprite) renderer->sprite = activatedSprite;
        else renderer->color = activatedColor;
    }
    if (auto* hero = GetWorld().FindAny<PlayerAction>()) hero->SetCurrentRespawnPoint(Owner());
}

}  // namespace game::tabbyfray
