#pragma once

namespace game {

// Runs the action at once when song files may be stored, and otherwise after the player has agreed to that.
void AfterStoragePermission(engine::Delegate<void()> action);

}  // namespace game
