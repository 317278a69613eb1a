#include "game/sdk/NotificationPermissionManager.h"

#include "platform/notifications/NotificationPermission.h"

namespace game {

void NotificationPermissionManager::EnsureInitialized() {
    static const engine::PerRun<bool> isInitialized;
    if (std::exchange(*isInitialized, true)) return;
    platform::NotificationPermission::RegisterChannel("default", "Notifications", "Main notifications");
}

bool NotificationPermissionManager::IsDecided() { return platform::NotificationPermission::IsDecided(); }

engine::Task<> NotificationPermissionManager::RequestNotificationPermission(std::function<void(bool)> callback) {
    EnsureInitialized();
    if (IsDecided()) co_return;
    const bool isGranted = co_await platform::NotificationPermission::Request();
    if (callback) callback(isGranted);
}

}  // namespace game
