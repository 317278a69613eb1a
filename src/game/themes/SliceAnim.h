#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game {

// A theme's background in slices, which change with the phases of a song.
class SliceAnim : public engine::Component {
public:
    bool bInitialized = false;
    int phaseBkup = 0;  // comes when the fever is over

    virtual void Init() = 0;
    virtual void ScaleToFill(engine::Camera& mainCam) = 0;
    virtual void RunPhase(int phase) = 0;
    virtual void RunBgFeverMode(bool on) = 0;
    DESCRIBED(SliceAnim)
};

}  // namespace game
