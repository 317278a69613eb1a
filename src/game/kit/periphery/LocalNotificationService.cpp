#include "game/kit/periphery/LocalNotificationService.h"

#include "engine/files/Preferences.h"
#include "platform/notifications/Notifications.h"

namespace game {

using engine::ThePreferences;
using platform::Notifications;

void LocalNotificationService::ScheduleNotification(const LocalNotificationRequest& request) {
    if (request.FireTime <= engine::DateTime::Now()) return;
    CancelNotification(request.Id);
    RegisterAndroidChannelIfNeeded(request.Channel);
    const int id = Notifications::Send({request.Title, request.Content, request.Channel.Id, request.FireTime, true});
    ThePreferences().SetInt(AndroidIdPrefsKey(request.Id), id);
    ThePreferences().Save();
}

void LocalNotificationService::CancelNotification(const std::string& id) {
    const std::string key = AndroidIdPrefsKey(id);
    if (!ThePreferences().Has(key)) return;
    Notifications::CancelScheduled(ThePreferences().Int(key));
    ThePreferences().Delete(key);
    ThePreferences().Save();
}

void LocalNotificationService::RegisterAndroidChannelIfNeeded(const AndroidNotificationChannelInfo& channel) {
    if (!Notifications::GetChannel(channel.Id)) {
        Notifications::RegisterChannel({channel.Id, channel.Name, channel.Description});
    }
}

}  // namespace game
