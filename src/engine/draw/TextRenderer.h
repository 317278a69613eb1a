#pragma once
#include "engine/draw/Renderer.h"
#include "engine/draw/text/TextLayout.h"

namespace engine {

// Text in the world. Ten of its lengths are one unit: letters of size 10 are a unit high.
class TextRenderer final : public Renderer {
public:
    std::string text;
    TextStyle style;
    Vec2 size{0, 0};  // of its room, in units, around its object; a side of 0 has no end

    Vec2 TextSize() const;  // of all lines, in units
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;
    DESCRIBED(TextRenderer, text, style, size)

private:
    void Update() const;
    mutable TextLayout layout_;
    mutable float sharpness_ = 0;
};

}  // namespace engine
