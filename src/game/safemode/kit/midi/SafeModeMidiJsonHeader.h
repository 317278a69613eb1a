#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// What a designer notes about a chart. Unused in the game.
class SafeModeMidiJsonHeader final : public engine::Component {
public:
    int isCrypto = 0;
    float gameSpeedIncrease = 0;
    std::string str_SongClip, str_SongSpeed;
    float beginDistanceBySecond = 0, addExtraDistance = 0;
    bool isChangePitch = false;
    float noteTimeUnit = 0;
    DESCRIBED(SafeModeMidiJsonHeader, isCrypto, gameSpeedIncrease, str_SongClip, str_SongSpeed, beginDistanceBySecond,
              addExtraDistance, isChangePitch, noteTimeUnit)
};

}  // namespace game::safemode
