#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game {

// Moves a box to its place and size.
class BoxAnimation : public engine::Component {
public:
    engine::Vec3 place{0};  // where it flies
    float size = 1;         // its size at the end
    float seconds = 1;
    bool canPlay = true;  // it is not under way

    void PlayAnm();  // from where it is
    void EndAnim();
    DESCRIBED(BoxAnimation, place, size, seconds, canPlay, PlayAnm)

private:
    engine::Routine Fly();
    engine::Started flying_;
};

}  // namespace game
