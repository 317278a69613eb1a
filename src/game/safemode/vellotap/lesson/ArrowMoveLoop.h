#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game::vellotap {

// An arrow that points up and down again.
class ArrowMoveLoop final : public engine::Component {
public:
    float height = 0.9f;  // where it goes, in its parent
    DESCRIBED(ArrowMoveLoop, height)

private:
    void OnFirstFrame() override;
    void OnEnabled() override { _tween.Play(); }
    void OnDisabled() override { _tween.Pause(); }
    engine::Tween _tween;
};

}  // namespace game::vellotap
