#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class RawImage;
}

namespace game::safemode {

// Moves a texture that repeats through the image beside it, without end.
class AnimationBG : public engine::Component {
public:
    engine::Vec2 uvSpeed{0.1f, 0};  // textures a second
    engine::Ref<engine::RawImage> rawImage;
    DESCRIBED(AnimationBG, uvSpeed)

protected:
    void OnFirstFrame() override;
    void OnFrame() override { Scroll(uvSpeed); }
    void Scroll(engine::Vec2 speed) const;
};

}  // namespace game::safemode
