/*
 * Connects the button on the same object to a change to the home scene; without a button there,
 * nothing is connected.
 */
#include "game/safemode/quillarc/flow/BtnOutGame.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/quillarc/flow/GlobalService.h"

namespace game::quillarc {

void BtnOutGame::OnCreated() {
    if (auto* button = Owner().Get<engine::Button>()) button->clicked += {this, &BtnOutGame::OutGame};
}
void BtnOutGame::OutGame() { GlobalService::ChangeScene(safemode::SafeModeSceneName::SafeMode_Quillarc_Home); }

}  // namespace game::quillarc
