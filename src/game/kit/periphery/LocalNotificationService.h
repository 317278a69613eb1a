#pragma once
#include "engine/base/DateTime.h"

namespace game {

struct AndroidNotificationChannelInfo {
    std::string Id, Name, Description;
};

struct LocalNotificationRequest {
    std::string Id, Title, Content;
    engine::DateTime FireTime;  // local
    AndroidNotificationChannelInfo Channel;
};

// Schedules the phone's notifications under ids of the caller's, by which a later run can replace or cancel them.
struct LocalNotificationService {
    static void ScheduleNotification(const LocalNotificationRequest& request);  // one in the past changes nothing
    static void CancelNotification(const std::string& id);
    static void RegisterAndroidChannelIfNeeded(const AndroidNotificationChannelInfo& channel);
    static std::string AndroidIdPrefsKey(const std::string& id) { return "LocalNotification_AndroidId_" + id; }
};

}  // namespace game
