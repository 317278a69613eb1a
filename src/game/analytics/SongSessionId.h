#pragma once
#include "engine/base/types/Any.h"

namespace game {

// An id that all events of one play share; empty while no song is played.
engine::Any SongSessionId();

}  // namespace game
