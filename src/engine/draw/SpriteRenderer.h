#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteShape.h"

namespace engine {

// Shows a sprite. All fields may be changed at any time.
class SpriteRenderer final : public Renderer {
public:
    Ref<Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;
    SpriteMode mode = SpriteMode::Simple;
    Vec2 size{0, 0};  // in units, apart from the object's scale; 0 is the sprite's own, and so is all of a simple one
    TileMode tileMode = TileMode::Continuous;
    float adaptiveThreshold = 0.5f;
    FillMethod fillMethod = FillMethod::Horizontal;
    FillFrom fillFrom = FillFrom::Left;
    bool clockwise = true;
    float fillAmount = 1;
    Blend blend = Blend::Normal;  // without a material, which has its own

    Vec2 Size() const;  // as drawn, before the object's scale
    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;
    DESCRIBED(SpriteRenderer, sprite, color, flipX, flipY, mode, size, tileMode, adaptiveThreshold, fillMethod,
              fillFrom, clockwise, fillAmount, blend)

private:
    struct Look {  // all that its corners follow from, before its object places them
        Ref<Sprite> sprite;
        Vec2 size{0};
        bool flipX = false, flipY = false;
        SpriteShape shape;
        friend bool operator==(const Look&, const Look&) = default;
    };
    void Update() const;
    void Build(const Look& look) const;
    mutable Look look_;
    mutable Tint tint_;
    mutable std::uint32_t moved_ = 0;
    mutable std::vector<Corner> corners_;
    mutable std::vector<Vertex> placed_;
    mutable Rect area_;
    mutable Bounds bounds_;
};

}  // namespace engine
