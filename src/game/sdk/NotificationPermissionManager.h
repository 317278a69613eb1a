#pragma once
#include "engine/time/Task.h"

namespace game {

// Asks the player whether the game may show notifications.
struct NotificationPermissionManager {
    static void EnsureInitialized();  // once a run
    static bool IsDecided();          // asking again would do nothing
    // The callback gets the player's answer. It is not called when that was given before, so do not wait for it.
    static engine::Task<> RequestNotificationPermission(std::function<void(bool granted)> callback);
};

}  // namespace game
