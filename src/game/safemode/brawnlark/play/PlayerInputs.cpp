/*
 * Ties keys to one named action per button while the component is enabled, and unbinds the same
 * actions when it is disabled. Other code finds an action through ActionOf, so the names stay in
 * one place.
 */
#include "game/safemode/brawnlark/play/PlayerInputs.h"

#include "engine/input/Actions.h"

namespace game::brawnlark {
namespace {
// In the order of PlayerInputType, whose value is the index.
constexpr const char* kActions[] = {"Brawnlark.Space", "Brawnlark.LeftArrow", "Brawnlark.RightArrow"};
}

const char* PlayerInputs::ActionOf(PlayerInputType button) { return kActions[static_cast<int>(button)]; }

void PlayerInputs::OnEnabled() {
    engine::ActionNamed(ActionOf(PlayerInputType::Space)).Bind(engine::Key::Space).Bind(engine::Key::Up);
    engine::ActionNamed(ActionOf(PlayerInputType::LeftArrow)).Bind(engine::Key::Left);
    engine::ActionNamed(ActionOf(PlayerInputType::RightArrow)).Bind(engine::Key::Right);
}
void PlayerInputs::OnDisabled() {
    for (const char* action : kActions) engine::ActionNamed(action).Unbind();
}

}  // namespace game::brawnlark
