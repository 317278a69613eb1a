#include "game/player/device/OpenNotificationsSetting.h"
#include "game/ui/popups/MessagePopup.h"

namespace game {

// A message with a button that leads to the phone's settings for notifications.
class NotificationsSettingPopup : public MessagePopup {
public:
    void OnKeyBack() override { OnClose(); }
    void OnGoToSettingClicked() const { OpenNotificationsSetting::GoToNotificationsSetting(); }
    DESCRIBED(NotificationsSettingPopup, OnGoToSettingClicked)
};

}  // namespace game
