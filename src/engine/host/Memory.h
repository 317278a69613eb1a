#pragma once

namespace engine {

// Memory that was freed stays with the game, up to some megabytes: to have the system take it back and hand it out anew
// costs more than all the work of saving a profile. The host sees to it.
void KeepFreedMemory();
// When the phone runs short. Takes too long for the midst of a song.
void GiveFreedMemoryBack();

}  // namespace engine
