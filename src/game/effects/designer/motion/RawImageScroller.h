#pragma once
#include "engine/scene/Component.h"

namespace engine {
class RawImage;
}  // namespace engine

namespace game {

// Scrolls the texture of a raw image.
class RawImageScroller : public engine::Component {
public:
    engine::Ref<engine::RawImage> _rawImage;  // none: the one beside it
    float _scrollSpeedX = 0.1f, _scrollSpeedY = 0.1f;
    DESCRIBED(RawImageScroller, _rawImage, _scrollSpeedX, _scrollSpeedY)

private:
    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace game
