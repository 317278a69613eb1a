#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class RectBox;
}  // namespace engine

namespace game {

// Makes its box as wide as a target that stands upright; in one that lies, as wide as upright content would be.
class FitWidthAspect : public engine::Component {
public:
    engine::Ref<engine::RectBox> target, me;
    engine::Ref<engine::CanvasGroup> meGroup;  // hidden until the target has a size
    engine::Vec2 nativeSizeTarget{1080, 1920};
    DESCRIBED(FitWidthAspect, target, me, meGroup, nativeSizeTarget)

private:
    void OnEnabled() override { Start(Fit()); }
    engine::Routine Fit();
};

}  // namespace game
