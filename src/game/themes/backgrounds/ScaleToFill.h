#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class SpriteRenderer;
}  // namespace engine

namespace game {

enum class ScaleToFillRule : int {
    Default = 0,         // covers the view and keeps its shape
    FollowScaleX = 1,    // as wide as the view, keeping its shape
    FollowXFillYUp = 2,  // as wide as the view, as high as it was
    FitXY = 3,           // stretched to the view
};

DESCRIBED_ENUM(ScaleToFillRule, Default, FollowScaleX, FollowXFillYUp, FitXY)

// Scales a layout of sprites to what a camera sees, and centres it there.
class ScaleToFill : public engine::Component {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> spriteRenderers;
    ScaleToFillRule scaleRule = ScaleToFillRule::Default;
    engine::Ref<engine::Camera> mainCam;                                                 // none: the main one
    float _topOffsetPx = 0, _bottomOffsetPx = 0, _leftOffsetPx = 0, _rightOffsetPx = 0;  // margins within the view
    engine::Event<> OnSizeChanged;

    // --- what the last scaling has measured, in units
    engine::Vec3 bounds{0};  // size of the layout
    engine::Vec3 minCam{0}, maxCam{0};
    engine::Vec2 sizeViewPort{0};  // the size of the view, without the margins

    void SetupDefaultSize();  // measures the layout
    void Scale();
    std::optional<engine::Bounds> TryGetCombinedBounds() const;
    engine::Vec3 GetCurrentScale() const;

    DESCRIBED(ScaleToFill, spriteRenderers, scaleRule, mainCam, _topOffsetPx, _bottomOffsetPx, _leftOffsetPx,
              _rightOffsetPx, Scale)

private:
    void OnCreated() override;
    engine::Vec2 MeasureView();  // answers the middle of what is to be filled
    engine::Vec2 ScaleByRule() const;

    engine::Vec2 size{0};
    engine::Vec3 originalScale{1};
    bool isMeasured_ = false;
};

// Scales effects along with a background. They lie flat, so its height is their depth.
class ScaleEffectFlowScaleFill : public engine::Component {
public:
    engine::Ref<ScaleToFill> target;
    std::vector<engine::Ref<engine::Entity>> scales;
    void OnSizeChange() const;
    DESCRIBED(ScaleEffectFlowScaleFill, target, scales)

private:
    void OnCreated() override;
    std::vector<engine::Vec3> usual_;  // their own scales: the background may be fitted any number of times
};

// Makes its object as wide as a sprite is drawn.
class ScaleFitTile : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> Target;
    float Width = 1;       // how wide the object is at scale 1
    float WidthRatio = 1;  // the part of the sprite's width that it takes
    DESCRIBED(ScaleFitTile, Target, Width, WidthRatio)

private:
    void OnFirstFrame() override;
};

}  // namespace game
