#include "game/songlists/list/CellView.h"

#include "engine/time/Clock.h"
#include "engine/ui/widgets/Button.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

using namespace engine;

void CellView::OnCreated() {
    if (!button) button = Owner().Get<Button>();
    if (button) button->clicked += {this, &CellView::OnClickButtonCard};
}

void CellView::SetData(CellPtr data, int dataIndex, Delegate<void(int)> initializeTween) {
    data_ = std::move(data);
    dataIndex_ = dataIndex;
    initializeTween_ = std::move(initializeTween);
    Refresh();
    if (Active() && IsCellExpand()) Start(Settle());
}

// Reports the progress a second time in the next frame, for parts that Refresh has only just created.
Routine CellView::Settle() {
    OnExpandProgress(IsExpanding() ? 1 : 0);
    co_await NextFrame();
    OnExpandProgress(IsExpanding() ? 1 : 0);
    SetUpCellViewComplete();
}

bool CellView::IsRowMoving() { return TheClock().time - ScrollerController::LastClickTime() < kTweenDuration; }

void CellView::OnClickButtonCard() {
    if (!IsRowMoving()) Expand();
}

void CellView::Expand() {
    ScrollerController::LastClickTime() = TheClock().time;
    if (initializeTween_) initializeTween_(dataIndex_);
}

}  // namespace game
