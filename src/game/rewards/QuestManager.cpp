#include "game/rewards/QuestManager.h"

#include <fmt/format.h>

#include "engine/host/Journal.h"

namespace game {

void QuestManager::CountQuest(QuestType questType, int amount, bool increamental) {
    engine::TheJournal().Note("quest",
                              fmt::format("{} {} {}", static_cast<int>(questType), increamental ? "by" : "at", amount));
}

}  // namespace game
