#pragma once
#include "game/themes/MoodChangeTapAudioData.h"

namespace game {

// A theme that brings sounds of its own.
class IThemeSFXProvider {
public:
    virtual ~IThemeSFXProvider() = default;
    virtual const MoodSounds& GetMoodChangeSFX() const = 0;
};

}  // namespace game
