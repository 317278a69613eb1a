#pragma once
#include "engine/base/DateTime.h"

namespace platform {

// Stand-in for the phone's local notifications. They outlive a run, and are lines in the journal:
// `notification scheduled 3 TITLE`, `cancelled 3`, and `due 3 TITLE: TEXT` when its time has come while the game runs
// or since it last ran. Without the permission (`phone.notifications`) none is shown.
struct Notifications {
    struct Channel {
        std::string id, name, description;
        int importance = 3;
        DESCRIBED(Channel, id, name, description, importance)
    };
    struct Notification {
        std::string title, text, channelId;
        engine::DateTime fireTime;  // local
        bool shouldAutoCancel = false;
        int id = 0;
        DESCRIBED(Notification, title, text, channelId, fireTime, shouldAutoCancel, id)
    };

    static const Channel* GetChannel(const std::string& id);
    static void RegisterChannel(Channel channel);
    static int Send(Notification notification);  // answers its id
    static void CancelScheduled(int id);
    static const std::vector<Notification>& Scheduled();
};

}  // namespace platform
