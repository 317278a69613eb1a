#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// What the daily quests have heard of the present play.
struct DailyQuestService : SingletonOf<DailyQuestService> {
    bool isNewCompleted = false;
    int reportQuestInOneSession = 0;
    void ResetSession() { *this = {}; }
};

}  // namespace game
