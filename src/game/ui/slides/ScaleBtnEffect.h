#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"

namespace game {

// A button that grows a little under a finger.
class ScaleBtnEffect : public engine::Component,
                       public engine::IPointerDown,
                       public engine::IPointerUp,
                       public engine::IPointerEnter,
                       public engine::IPointerExit {
public:
    engine::Ref<engine::Entity> objBtnScale;  // none: its own object

    void SetEventEffect() const {}
    DESCRIBED(ScaleBtnEffect, objBtnScale, SetEventEffect)

private:
    void OnFirstFrame() override;
    void OnPointerDown(const engine::PointerEvent&) override { Grow(true); }
    void OnPointerEnter(const engine::PointerEvent&) override { Grow(true); }
    void OnPointerUp(const engine::PointerEvent&) override { Grow(false); }
    void OnPointerExit(const engine::PointerEvent&) override { Grow(false); }
    void Grow(bool grows) const;

    engine::Vec3 currentScale{1};
};

}  // namespace game
