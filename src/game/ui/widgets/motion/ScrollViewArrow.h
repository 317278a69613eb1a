#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/RectBox.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

// A bouncing arrow that is shown while a list has more below.
class ScrollViewArrow : public engine::Component {
public:
    engine::Ref<engine::RectBox> arrow;
    engine::Ref<engine::ScrollView> scrollView;
    DESCRIBED(ScrollViewArrow, arrow, scrollView)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    engine::Vec2 originPosition{0};
    engine::Tween arrowTween;
};

}  // namespace game
