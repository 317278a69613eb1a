#pragma once
#include "engine/base/Ref.h"
#include "engine/base/Type.h"

namespace engine {
class Clip;
}

namespace game {

// A sound of a tap, and how loud it is: so it can be fitted to the song.
struct MoodChangeTapAudioData {
    engine::Ref<engine::Clip> Clip;
    float bsOffset = 0;     // decibels by which it wants to be louder than asked
    float Average_dBs = 0;  // measured when it is 0

    void Measure();
    void PlayAt(float decibels) const;  // once, and not for long
    DESCRIBED(MoodChangeTapAudioData, Clip, bsOffset, Average_dBs)
};

}  // namespace game
