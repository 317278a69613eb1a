#pragma once
#include "engine/base/math/Math.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

// A button in the world, on an object with a collider.
class SpriteButton : public engine::Component,
                     public engine::IPointerDown,
                     public engine::IPointerClick,
                     public engine::IPointerExit {
public:
    engine::Ref<engine::Entity> objBtnScale;  // none: its own object
    engine::Vec3 scaleAdd{-0.1f, -0.1f, 0};
    float duration = 0.2f;
    engine::Event<> OnButtonClicked;
    void Init();  // takes the present scale for the one at rest
    DESCRIBED(SpriteButton, objBtnScale, scaleAdd, duration, OnButtonClicked)

private:
    void OnFirstFrame() override { Init(); }
    void OnPointerDown(const engine::PointerEvent&) override { ScaleTo(originScale + scaleAdd); }
    void OnPointerExit(const engine::PointerEvent&) override { ScaleTo(originScale); }
    void OnPointerClick(const engine::PointerEvent&) override;
    void ScaleTo(engine::Vec3 scale);
    engine::Vec3 originScale{1};
    engine::Tween scale_;
};

}  // namespace game
