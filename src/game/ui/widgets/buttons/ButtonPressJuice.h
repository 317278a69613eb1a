#pragma once
#include "engine/base/math/Math.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class RectBox;
}  // namespace engine

namespace game {

// Makes a button squash under a finger and bounce back. With both groups it also swaps between two looks.
class ButtonPressJuice : public engine::Component, public engine::IPointerDown, public engine::IPointerUp {
public:
    engine::Ref<engine::RectBox> _target;  // none: its own
    engine::Ref<engine::CanvasGroup> _normalGroup, _pressedGroup;
    float _pressDuration = 0.0667f, _pressSquashScaleY = 0.9f, _pressDropY = 10;
    engine::Ease _pressEase = engine::Ease::InOutSine;
    float _releasePopDuration = 0.08f, _releasePopScaleY = 1.12f, _releasePopY = 12;
    float _releaseSettleDuration = 0.18f;
    engine::Ease _releaseSettleEase = engine::Ease::OutBack;

    bool HasSwapGroups() const { return _normalGroup && _pressedGroup; }
    engine::RectBox* PressedRect() const;
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    DESCRIBED(ButtonPressJuice, _target, _normalGroup, _pressedGroup, _pressDuration, _pressSquashScaleY, _pressDropY,
              _pressEase, _releasePopDuration, _releasePopScaleY, _releasePopY, _releaseSettleDuration,
              _releaseSettleEase)

private:
    // A box and how it stands when nobody touches it. Poses are told from there: x lifts it, y stretches it.
    struct Body {
        engine::Ref<engine::RectBox> box;
        float y = 0, scaleY = 1;
        void Put(engine::Vec2 pose) const;
        engine::Tween Move(engine::Vec2 pose, float seconds, engine::Ease ease) const;
    };
    void OnDisabled() override;
    engine::Sequence Begin();
    void ShowLook(bool pressed) const;

    Body normal_, pressed_;
    std::optional<int> _activePointerId;
    engine::Tween _current;
};

}  // namespace game
