#pragma once
#include "engine/time/Task.h"
#include "game/assets/smart/AssetReference.h"

namespace game {

// Plays a sound of the album as soon as it is there; nobody waits for it.
engine::Task<> PlayWhenLoaded(AssetReference sound, float pitch = 1);

}  // namespace game
