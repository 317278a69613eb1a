#include "game/ui/images/LoadWaitingImg.h"

#include "engine/ui/CanvasGroup.h"
#include "game/ui/images/LoadABImage2.h"

namespace game {

void LoadWaitingImg::OnEnabled() {
    CurrentTimeout = 0;
    ShowContent(false);
}

void LoadWaitingImg::OnFrame() {
    const bool hasAll = std::ranges::all_of(ListLoadAbImg, [](const auto& one) { return !one || one->isLoadSuccess; });
    CurrentTimeout += engine::TheClock().delta;
    if (!hasAll && CurrentTimeout <= TimeOut) return;
    if (!hasAll) engine::LogError("Fail to waiting this gameObject " + Owner().name);
    ShowContent(true);
    SetEnabled(false);
}

// The content stays active meanwhile: its pictures load only then.
void LoadWaitingImg::ShowContent(bool done) const {
    if (WaitingLayout) WaitingLayout->Owner().SetActive(!done);
    if (!ObjLayout) return;
    ObjLayout->alpha = done ? 1 : 0;
    ObjLayout->interactable = ObjLayout->blocksTouches = done;
}

}  // namespace game
