#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
class SpriteRenderer;
}  // namespace engine

namespace game {

// Draws a sprite as large as fits into a box, in its own proportions. What is not set is taken from the same object.
class SpriteFitRectTransform : public engine::Component {
public:
    engine::Ref<engine::RectBox> _rect;
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;

    void UpdateSize() const;
    DESCRIBED(SpriteFitRectTransform, _rect, _spriteRenderer, UpdateSize)

protected:
    void OnFirstFrame() override { UpdateSize(); }
    virtual engine::Vec2 SizeIn(engine::Vec2 box, engine::Vec2 sprite) const;
};

}  // namespace game
