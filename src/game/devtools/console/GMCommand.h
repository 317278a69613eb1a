#pragma once

namespace game {

// Registers what can be typed into the developers' console, once a run.
void RegisterGMCommand();

}  // namespace game
