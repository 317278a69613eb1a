#pragma once

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

// Scrolls a list by itself.
class AutoScroll : public engine::Component {
public:
    engine::Ref<engine::ScrollView> scrollView;
    float scrollSpeed = 0.05f;  // steps of a mouse wheel in each frame
    DESCRIBED(AutoScroll, scrollView, scrollSpeed)

private:
    void OnFrame() override;
};

}  // namespace game
