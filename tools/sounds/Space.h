#pragma once

#include "Voices.h"

namespace soundsmith {

// Each repetition comes from the other side.
void addEcho(Audio& audio, double seconds, double gain);
// A large, dark, soft room.
void addRoom(Audio& audio, double amount, double seconds);

}  // namespace soundsmith
