#pragma once

namespace game {

// Seconds at the start of a song in which, to some players, going on after a miss costs nothing: no shield, no video.
float FreeReviveTime();

}  // namespace game
