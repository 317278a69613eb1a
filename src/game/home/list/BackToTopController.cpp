#include "game/home/list/BackToTopController.h"

#include "engine/ui/widgets/ScrollView.h"

namespace game {

float BackToTopController::Down() const { return scrollRect->Part().y; }

void BackToTopController::OnFirstFrame() {
    backToTopButton->SetActive(false);
    scrollRect->moved += {*this, [this](engine::Vec2) {
                              if (Down() < 0.01f) backToTopButton->SetActive(false);
                          }};
}

void BackToTopController::OnEndDrag(const engine::PointerEvent&) {
    if (Down() > beginDragPosition) backToTopButton->SetActive(false);
    else if (Down() > 0.1f) backToTopButton->SetActive(true);
}

void BackToTopController::OnBackToTop() {
    backToTopButton->SetActive(false);
    scrollRect->GlideTo(engine::Vec2(0), scrollToTopDuration, engine::Ease::Linear);
}

}  // namespace game
