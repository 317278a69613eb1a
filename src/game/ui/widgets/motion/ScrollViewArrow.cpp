#include "game/ui/widgets/motion/ScrollViewArrow.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

using engine::LoopKind;

void ScrollViewArrow::OnEnabled() {
    if (!arrow || !scrollView) return;
    originPosition = arrow->AnchoredPosition();
    arrow->Owner().SetActive(false);
    arrowTween = engine::SlideTo(*arrow, originPosition - engine::Vec2(0, 5), 0.5).SetLoops(-1, LoopKind::Yoyo);
    scrollView->ScrollTo(engine::Vec2(0));
}

// Asked every frame: a list also gets more to show by growing, not only by moving.
void ScrollViewArrow::OnFrame() {
    if (!arrow || !scrollView || !scrollView->Active()) return;
    arrow->Owner().SetActive(scrollView->Room().y > 0 && scrollView->Part().y < 0.99f);
}

void ScrollViewArrow::OnDisabled() {
    arrowTween.Kill();
    if (arrow) arrow->SetAnchoredPosition(originPosition);
}

}  // namespace game
