#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The analytics of in-game messages and local notifications. Each event carries how often it was logged.
struct CommunicationEventTracking {
    static void LogIngamePopupImpression(const std::string& popupId, const std::string& location);
    static void LogIngamePopupClick(const std::string& popupId, const std::string& action);
    static void LogIngamePopupClose(const std::string& popupId);
    static void LogIngamePopupReady(const std::string& popupId);

    static void LogNotificationReceive(const std::string& notificationId);
    static void LogNotificationClick(const std::string& notificationId);
    static void LogNotificationOpen(const std::string& notificationId,
                                    const std::string& action);  // not for a blank id
    // The time is in milliseconds since 1970.
    static void LogNotificationReady(const std::string& notificationId, std::int64_t expectedShowTimeUnix);
    static void LogNotificationNotShow(const std::string& notificationId, std::int64_t expectedShowTimeUnix,
                                       const std::string& reason);
};

}  // namespace game
