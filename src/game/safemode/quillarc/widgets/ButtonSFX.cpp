#include "game/safemode/quillarc/widgets/ButtonSFX.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/sound/AudioManager.h"

namespace game::quillarc {

void ButtonSFX::OnCreated() {
    if (auto* button = Owner().Get<engine::Button>()) button->clicked += {this, &ButtonSFX::PlaySound};
}
void ButtonSFX::PlaySound() {
    if (AudioManager* audio = AudioManager::Instance()) audio->PlaySFXButton();
}

}  // namespace game::quillarc
