#pragma once
#include "engine/base/Any.h"

namespace game {

// What events of one play have in common; nothing while no song is played.
engine::Any SongSessionId();

}  // namespace game
