#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
}

namespace game {

// The line under the chosen tab. It stretches towards the next one, and then draws its tail after it.
class ScaleAnimBar : public engine::Component {
public:
    static constexpr float TIME_EFFECT = 0.15f;  // seconds for stretching, and as many for drawing in
    engine::Ref<engine::RectBox> rectTransform;  // the bar; none: its own box
    engine::Ref<engine::RectBox> cacheFitWidth;  // it rests as wide as this one; none: as it was at first

    void Init();
    void PlayAnim(engine::Vec2 target);  // the middle of the tab, in the coordinates of the bar's parent
    DESCRIBED(ScaleAnimBar, rectTransform, cacheFitWidth)

private:
    void OnFirstFrame() override { Init(); }
    engine::Tween EdgesTo(engine::Vec2 edges, engine::Ease ease) const;
    engine::Vec2 Edges() const;  // left and right
    std::optional<float> width_;
    engine::Tween move_;
};

}  // namespace game
