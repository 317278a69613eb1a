#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {

// Shows nothing itself: renderers that use masks are seen only where such sprites are, or only where none is.
class SpriteMask final : public Component {
public:
    Ref<Sprite> sprite;
    float alphaCutoff = 0.2f;  // less than that of the sprite is no mask
    void Draw(DrawList& list) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(SpriteMask, sprite, alphaCutoff)
};

}  // namespace engine
