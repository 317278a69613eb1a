#include "game/liveops/events/EventBannerItem.h"

#include "engine/ui/widgets/Button.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void EventBannerItem::OnCreated() {
    if (_button) _button->clicked += {this, &EventBannerItem::OnClick};
}

void EventBannerItem::OnClick() {
    if (!SV_Root::Instance().IsPopupBusy()) OnButtonClicked();
}

}  // namespace game
