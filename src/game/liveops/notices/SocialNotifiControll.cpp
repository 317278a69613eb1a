#include "game/liveops/notices/SocialNotifiControll.h"

#include "game/config/app/GameConst.h"

namespace game {

void NotifiControll::OnCreated() {
    NotificationsManager::Instance().NotifiChange += {this, &NotifiControll::updateNotifi};
}

void NotifiControll::updateNotifi(NotificationType changed, int count) const {
    if (changed == type && notiObj) notiObj->SetActive(count > 0);
}

void SocialNotifiControll::OnFirstFrame() {
    using enum NotificationType;
    for (const NotificationType one : {G2_treasureHunt, G2_onlineMode, G2_leaderBoard, G2_dailyReward})
        NotificationsManager::Instance().CheckNotifi(one);
}

}  // namespace game
