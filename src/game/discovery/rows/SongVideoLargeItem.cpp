#include "game/discovery/rows/SongVideoLargeItem.h"

#include "game/discovery/rows/SongCardButtonService.h"
#include "game/effects/camera/DeviceIdentifier.h"

namespace game {

void SongVideoLargeItem::Show() {
    SongVideoItem::Show();
    AttachButtons();
}

void SongVideoLargeItem::AttachButtons() {
    if (buttons_ && Active())
        buttons_->AttachTo(*this, SongCardButtonService::ButtonLayoutType::Horizontal,
                           DeviceIdentifier::IsTablet() ? 1.0f : 1.3f);
}

}  // namespace game
