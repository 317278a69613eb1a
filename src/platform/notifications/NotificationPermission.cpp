#include "platform/notifications/NotificationPermission.h"

#include "engine/host/Device.h"
#include "engine/host/Journal.h"

namespace platform {

using enum engine::Permission;

void NotificationPermission::RegisterChannel(const std::string& id, const std::string& name,
                                             const std::string& description) {
    engine::TheJournal().Note("phone", "notification channel " + id + ": " + name + ", " + description);
}

bool NotificationPermission::IsDecided() {
    return engine::TheDevice().notifications == Granted || engine::TheDevice().notifications == Denied;
}

engine::Task<bool> NotificationPermission::Request() {
    co_await engine::NextFrame();
    engine::Permission& permission = engine::TheDevice().notifications;
    permission = permission == Granted || permission == WillGrant ? Granted : Denied;
    engine::TheJournal().Note("phone",
                              permission == Granted ? "notifications are allowed" : "notifications are refused");
    co_return permission == Granted;
}

}  // namespace platform
