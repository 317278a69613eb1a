/*
 * Renews the counts on the first frame; the dot follows through NotifiChange. CheckNotifi has no
 * source for G2_treasureHunt and leaves it alone.
 */
#include "game/liveops/notices/SocialNotifiControll.h"

#include "game/liveops/notices/NotificationsManager.h"

namespace game {

void SocialNotifiControll::OnFirstFrame() {
    using enum NotificationType;
    for (const NotificationType one : {G2_treasureHunt, G2_onlineMode, G2_leaderBoard, G2_dailyReward})
        NotificationsManager::Instance().CheckNotifi(one);
}

}  // namespace game
