#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class RawImage;
}

namespace game::merrowin {

// Moves a texture that repeats through its image, without end.
class InfiniteTextureScroll final : public engine::Component {
public:
    engine::Ref<engine::RawImage> rawImage;
    float speedX = 0.1f, speedY = 0;  // textures a second
    engine::Vec2 offset{0};
    bool withTheSong = false;  // stands while no song plays
    DESCRIBED(InfiniteTextureScroll, rawImage, speedX, speedY, offset, withTheSong)

private:
    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace game::merrowin
