#pragma once
#include "game/safemode/kit/effects/AnimationBG.h"

namespace game::merrowin {

// A part of the scenery that drifts by.
class InfiniteTextureScroll final : public safemode::AnimationBG {
public:
    float speedX = 0.1f, speedY = 0;  // textures a second
    bool withTheSong = false;         // moves only while the song plays
    DESCRIBED(InfiniteTextureScroll, (rawImage, "rawImage"), speedX, speedY, withTheSong)

private:
    void OnFrame() override;
};

}  // namespace game::merrowin
