#pragma once
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteShape.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A sprite that covers its box, or a plain colour without one. What has a border is sliced unless said otherwise.
class Image final : public Graphic {
public:
    Ref<Sprite> sprite;
    SpriteMode mode = SpriteMode::Sliced;
    bool keepsAspect = false;  // as large as fits, in the middle
    bool covers = false;       // keeps its aspect, too, but fills all of the box; the rest is cut off
    bool flipX = false, flipY = false;
    bool fillsCenter = true;
    TileMode tileMode = TileMode::Continuous;
    FillMethod fillMethod = FillMethod::Horizontal;
    FillFrom fillFrom = FillFrom::Left;
    bool clockwise = true;
    float fillAmount = 1;  // in mode Filled
    float pixelScale = 1;  // of borders and tiles
    float rounds = 0;      // cuts the corners of a picture or a plain colour, smoothly, with this radius
    float leastAlpha = 0;  // fingers meet only pixels that are less clear than that

    void SetSprite(Ref<Sprite> s) { sprite = s; }
    void SetFillAmount(float amount) { fillAmount = amount; }
    void TakeNativeSize();    // its box becomes as large as the drawing
    Vec2 NativeSize() const;  // pixels of the drawing

    void Fill(std::vector<Vertex>& corners) const override;
    const Texture* Picture() const override;
    bool Touches(Vec2 local) const override;

protected:
    DESCRIBED(Image, sprite, mode, keepsAspect, covers, flipX, flipY, fillsCenter, tileMode, fillMethod, fillFrom,
              clockwise, fillAmount, pixelScale, rounds, leastAlpha, SetFillAmount, TakeNativeSize)

private:
    Sprite* Shown() const;  // a control beside it may show another one for a while
    Vec2 PartThatCovers(const Rect& area) const;
    void FillRounded(std::vector<Vertex>& corners, const Rect& area, const Rect& uv, Tint tint) const;
    Rect ShownArea() const;  // the part of the box that it covers
};

}  // namespace engine
