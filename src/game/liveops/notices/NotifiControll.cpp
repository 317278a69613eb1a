/*
 * Keeps one object visible while the count of its notification type is above zero, following each
 * announced change.
 */
#include "game/liveops/notices/NotifiControll.h"

namespace game {

void NotifiControll::OnCreated() {
    NotificationsManager::Instance().NotifiChange += {this, &NotifiControll::updateNotifi};
}

void NotifiControll::updateNotifi(NotificationType changed, int count) const {
    if (changed == type && notiObj) notiObj->SetActive(count > 0);
}

}  // namespace game
