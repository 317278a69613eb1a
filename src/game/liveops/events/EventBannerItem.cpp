#include "game/liveops/events/EventBannerItem.h"

#include "engine/ui/widgets/Button.h"

namespace game {

void EventBannerItem::OnCreated() {
    if (_button) _button->clicked += {this, &EventBannerItem::OnButtonClicked};
}

}  // namespace game
