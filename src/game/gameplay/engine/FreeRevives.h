#pragma once

namespace game {

// For some players, in the first seconds of a song: a miss is taken by no shield, and the continue popup asks for no
// video.
bool AreRevivesFree();

}  // namespace game
