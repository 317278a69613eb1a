/*
 * Works out the notification permission from the device's fact and the player's stored answer.
 * Request settles an open question and saves the result, which later calls then find through
 * Current.
 */
#include "platform/notifications/NotificationPermission.h"

#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/host/Journal.h"

namespace platform {

using enum engine::Permission;

namespace {

constexpr const char* kAnswer = "phone.notifications.answer";  // what the player said in an earlier run, too

// A stored answer counts only while the device says WillGrant or WillDeny. WillGrant with a stored
// Denied gives Denied, whereas a device that says Granted stays Granted whatever is stored.
engine::Permission Current() {
    const engine::Permission told = engine::TheDevice().notifications;
    const bool isOpen = told == WillGrant || told == WillDeny;
    return isOpen && engine::ThePreferences().Has(kAnswer) ? engine::Permission(engine::ThePreferences().Int(kAnswer))
                                                           : told;
}

}  // namespace

void NotificationPermission::RegisterChannel(const std::string& id, const std::string& name,
                                             const std::string& description) {
    engine::TheJournal().Note("phone", "notification channel " + id + ": " + name + ", " + description);
}

bool NotificationPermission::IsDecided() { return Current() == Granted || Current() == Denied; }
bool NotificationPermission::IsGranted() { return Current() == Granted; }

engine::Task<bool> NotificationPermission::Request() {
    co_await engine::NextFrame();
    const bool isGranted = Current() == Granted || Current() == WillGrant;
    // The answer is stored as the enum's number and cast back in Current, so renumbering
    // Permission would change the meaning of answers already saved.
    engine::ThePreferences().SetInt(kAnswer, static_cast<int>(isGranted ? Granted : Denied));
    engine::ThePreferences().Save();
    engine::TheJournal().Note("phone", isGranted ? "notifications are allowed" : "notifications are refused");
    co_return isGranted;
}

}  // namespace platform
