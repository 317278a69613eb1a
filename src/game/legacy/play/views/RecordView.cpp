#include "game/legacy/play/views/RecordView.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Toggle.h"

namespace game {

void RecordView::SetVisible(bool visible, float fadeDuration) {
    engine::TheTweens().Kill(*widget);
    if (visible) Owner().SetActive(true);
    if (fadeDuration <= 0) {
        widget->alpha = visible ? 1 : 0;
        return Owner().SetActive(visible);
    }
    engine::FadeTo(*widget, visible ? 1 : 0, fadeDuration).OnComplete({*this, [this, visible] {
                                                                           Owner().SetActive(visible);
                                                                       }});
}

void RecordView::ShowNumRecord(int num, bool hideInactive) const {
    if (num > static_cast<int>(recordItem.size())) return;
    for (int i = 0; const auto& item : recordItem) {
        const bool isReached = i++ < num;
        item->SetSilently(isReached);
        item->Owner().SetActive(isReached || !hideInactive);
    }
}

}  // namespace game
