#pragma once
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"

namespace engine {
class Clip;
}

namespace game {

struct NoteData;

// A sound of a tap, and how loud it is: so it can be fitted to the song.
struct MoodChangeTapAudioData {
    engine::Ref<engine::Clip> Clip;
    float bsOffset = 0;     // decibels by which it wants to be louder than asked
    float Average_dBs = 0;  // measured when it is 0

    float Decibels() const;
    void PlayAt(float decibels) const;  // once, and not for long
    DESCRIBED(MoodChangeTapAudioData, Clip, bsOffset, Average_dBs)
};

using MoodSounds = std::map<int, MoodChangeTapAudioData>;

const MoodChangeTapAudioData* SoundOfMood(const MoodSounds& sounds, int mood);  // or else the first, if there is one
std::optional<int> MoodCodeOf(const NoteData& note);  // the number of the mood that the note brings

}  // namespace game
