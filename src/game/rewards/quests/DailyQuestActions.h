#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/time/Routine.h"

namespace engine {
class Entity;
}  // namespace engine

// What home's quest and the list of quests both do.
namespace game {

struct ConfigDailyQuestItem;

// Waits for headphones, and counts them for the quest that asks for some.
engine::Routine CheckHeadPhone(engine::Delegate<void()> reported);

// Pays a finished quest, once; its diamonds fly from the button that claimed it to their counter.
void PayQuest(const ConfigDailyQuestItem& quest, engine::Entity& button);

}  // namespace game
