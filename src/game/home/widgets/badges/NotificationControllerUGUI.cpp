/*
 * Shows the numbers that messages bring for its own tab, taking NORMAL and SONGS as one tab, and
 * ignores those for others.
 */
#include "game/home/widgets/badges/NotificationControllerUGUI.h"

#include "game/home/widgets/badges/NotificationController.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void NotificationControllerUGUI::OnNumber(const Message& message) {
    const auto* number = message.data.Find<SonglistNotificationNumber>();
    // A message without a number clears the badge, or logs an error if there is no label.
    if (!number && !lblNotifications) LogV2::LogError("Missing lblNotification");
    else if (!number) NotificationController::ShowCount(lblNotifications, 0);
    else if (number->songlistType == type ||
             (NotificationController::IsMainTab(type) && NotificationController::IsMainTab(number->songlistType)))
        NotificationController::ShowCount(lblNotifications, number->numberNotification);
}

}  // namespace game
