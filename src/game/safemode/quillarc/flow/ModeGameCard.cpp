#include "game/safemode/quillarc/flow/ModeGameCard.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/flow/GlobalService.h"

namespace game::quillarc {

void ModeGameCard::OnCreated() {
    if (auto* button = Owner().Get<engine::Button>()) button->clicked += {this, &ModeGameCard::LoadScene};
}
void ModeGameCard::LoadScene() const {
    GlobalService::ChangeScene(safemode::SafeModeSceneName::SafeMode_Quillarc_Home);
}

}  // namespace game::quillarc
