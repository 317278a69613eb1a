#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

// Covers the screen while something loads.
class PopupLoading final : public PopupUI<PopupLoading> {
public:
    engine::Ref<engine::Entity> _iconLoading;
    DESCRIBED(PopupLoading, _iconLoading)

private:
    void OnEnabled() override;
    void OnDisabled() override { _rotateTween.Kill(); }
    engine::Tween _rotateTween;
};

}  // namespace game::vellotap
