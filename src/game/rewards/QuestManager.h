#pragma once
#include "game/rewards/QuestPack.h"

namespace game {

// Hears what counts toward quests. The journal notes it.
struct QuestManager {
    static void CountQuest(QuestType questType, int amount, bool increamental);
};

}  // namespace game
