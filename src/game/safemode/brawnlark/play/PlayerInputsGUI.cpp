/*
 * Turns presses of the three input actions into PlayerInput events and shows which buttons are
 * held. Keys and touch buttons meet in Raise, so listeners such as MovesManager cannot tell them
 * apart.
 */
#include "game/safemode/brawnlark/play/PlayerInputsGUI.h"

#include "engine/input/Actions.h"
#include "engine/scene/Entity.h"
#include "game/safemode/brawnlark/play/PlayerInputs.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::brawnlark {
namespace {
engine::InputAction& ActionOf(PlayerInputType button) { return engine::ActionNamed(PlayerInputs::ActionOf(button)); }
}  // namespace

void PlayerInputsGUI::OnEnabled() {
    Listen(ActionOf(PlayerInputType::Space).pressed, {this, &PlayerInputsGUI::CheckInputSpace});
    Listen(ActionOf(PlayerInputType::LeftArrow).pressed, {this, &PlayerInputsGUI::CheckInputLeftArrow});
    Listen(ActionOf(PlayerInputType::RightArrow).pressed, {this, &PlayerInputsGUI::CheckInputRightArrow});
}

void PlayerInputsGUI::OnFrame() {
    // The index of a light is also the value of its button, so the list must hold no more than
    // three lights, in enum order.
    for (std::size_t i = 0; i < lights.size(); ++i) {
        lights[i]->SetActive(ActionOf(static_cast<PlayerInputType>(i)).Held());
    }
}

void PlayerInputsGUI::Raise(PlayerInputType button) {
    safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::PlayerInput, {button});
}

}  // namespace game::brawnlark
