#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

// Beside a scroll view: shows a button that leads to the top when the player, far down, turns back.
class BackToTopController : public engine::Component, public engine::IBeginDrag, public engine::IEndDrag {
public:
    engine::Ref<engine::ScrollView> scrollRect;
    engine::Ref<engine::Entity> backToTopButton;
    float scrollToTopDuration = 0.5f;

    void OnBackToTop();
    DESCRIBED(BackToTopController, scrollRect, backToTopButton, scrollToTopDuration, OnBackToTop)

private:
    void OnFirstFrame() override;
    void OnBeginDrag(const engine::PointerEvent&) override { beginDragPosition = Down(); }
    void OnEndDrag(const engine::PointerEvent&) override;
    float Down() const;  // 0 at the top, 1 at the end
    float beginDragPosition = 0;
};

}  // namespace game
