#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// What may wait for the player. The first two are the totals of the groups G1 and G2.
enum class NotificationType : int {
    SONG_LIST = 0,
    SOCIAL = 1,
    G1_playSong = 2,
    G2_dailyReward = 3,
    G1_levelUpReward = 4,
    G2_onlineMode = 5,
    G2_leaderBoard = 6,
    G2_treasureHunt = 7,
    quest_popular = 8,
};

DESCRIBED_ENUM(NotificationType, SONG_LIST, SOCIAL, G1_playSong, G2_dailyReward, G1_levelUpReward, G2_onlineMode,
               G2_leaderBoard, G2_treasureHunt, quest_popular)

// The counts behind the badges of the menus, for this run.
class NotificationsManager : public SingletonOf<NotificationsManager> {
public:
    engine::Event<NotificationType, int> NotifiChange;  // a type or a group, and its new count

    int CountNotifi(NotificationType type) const;
    void SetNotifi(NotificationType type, int count);
    void CheckNotifi(NotificationType type);  // counts anew, where the type has a source
    static bool IsDailyRewardOpen();          // today's gift of the calendar waits

private:
    int TotalOf(NotificationType group) const;
    std::map<NotificationType, int> DataNotifi;
};

}  // namespace game
