#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Toggle;
}  // namespace engine

namespace game {

// A row of stars or crowns. Those that the player has are on.
class RecordView : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> widget;
    std::vector<engine::Ref<engine::Toggle>> recordItem;

    void SetVisible(bool visible, float fadeDuration);
    void ShowNumRecord(int num, bool hideInactive) const;
    DESCRIBED(RecordView, widget, recordItem)
};

}  // namespace game
