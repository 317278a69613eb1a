#pragma once
#include "engine/draw/SpriteRenderer.h"

namespace game::tabbyfray {

// Shows and hides a picture in turn.
struct Blinker {
    float timer = 0;
    void Step(engine::SpriteRenderer* picture, float halfPeriod) {
        if ((timer += engine::TheClock().delta) <= halfPeriod) return;
        timer = 0;
        if (picture) picture->SetEnabled(!picture->Enabled());
    }
};

}  // namespace game::tabbyfray
