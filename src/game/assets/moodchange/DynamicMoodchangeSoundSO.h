#pragma once
#include "engine/scene/Asset.h"
#include "game/themes/MoodChangeTapAudioData.h"

namespace game {

// What the taps that change a song's mood sound like.
class DynamicMoodchangeSoundSO : public engine::Asset {
public:
    std::map<int, MoodChangeTapAudioData> SoundStage;  // by mood; the first stands in for those that are missing
    DESCRIBED(DynamicMoodchangeSoundSO, SoundStage)
};

}  // namespace game
