#pragma once

namespace game {

struct OpenNotificationsSetting {
    static void GoToNotificationsSetting();  // the phone's screen where the player allows them
};

}  // namespace game
