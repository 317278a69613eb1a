#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game {

// Tells the material of the picture beside it how large its box and its mask are, so that the mask's corners keep
// their shape. The material becomes the picture's own.
class TextureMaskSizeUpdater : public engine::Component {
public:
    engine::Vec2 _textureSize{100, 100};
    DESCRIBED(TextureMaskSizeUpdater, _textureSize)

private:
    void OnLateFrame() override;
};

}  // namespace game
