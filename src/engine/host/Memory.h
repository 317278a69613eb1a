#pragma once

namespace engine {

// Memory that was freed stays with the game: to have the system take it back and hand it out anew costs more than most
// of what is done with it. The host sees to it.
void KeepFreedMemory();
// When the phone runs short, and between two screens, so that a menu takes no more after a play than before it. A
// worker does it, for some 20 ms in which others may have to wait for memory: too long for the midst of a song.
void GiveFreedMemoryBack();

}  // namespace engine
