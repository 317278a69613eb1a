#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class LavaQuestSoundName : int {
    Fail1 = 0,
    Fail2 = 1,
    Revive = 2,
    Count = 3,
    Jump1 = 4,
    Jump2 = 5,
    StepPopup = 6,
    WaterSplash = 7,
    StageClaim = 8,
    GrandClaim = 9,
    Spawn = 10,
    Complete = 11,
    SongComplete = 12,
};
DESCRIBED_ENUM(LavaQuestSoundName, Fail1, Fail2, Revive, Count, Jump1, Jump2, StepPopup, WaterSplash, StageClaim,
               GrandClaim, Spawn, Complete, SongComplete)

struct LavaQuestSoundData {
    LavaQuestSoundName SoundName = LavaQuestSoundName::Fail1;
    float Volume = 1;
    DESCRIBED(LavaQuestSoundData, SoundName, Volume)
};

}  // namespace game
