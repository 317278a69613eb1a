#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class LavaQuestPopupName : int { StageClaimed = 0, StageFailed = 1, QuestCompleted = 2, Tutorial = 3, Ended = 4 };
DESCRIBED_ENUM(LavaQuestPopupName, StageClaimed, StageFailed, QuestCompleted, Tutorial, Ended)

}  // namespace game
