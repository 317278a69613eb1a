#pragma once
#include <cstddef>

namespace game {
class ISongData;
}

namespace game::midi {

// The clip in which a note of this chart time starts, from 0.
std::size_t ClipAt(const ISongData& song, float chartTime);

// Chart time to played time. A time right on the start of a clip still belongs to the clip before.
float GetNoteTimeScaled(float chartTime, const ISongData& song);

}  // namespace game::midi
