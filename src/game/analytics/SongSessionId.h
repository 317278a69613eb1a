#pragma once
#include "engine/base/types/Any.h"

namespace game {

// What events of one play have in common; nothing while no song is played.
engine::Any SongSessionId();

}  // namespace game
