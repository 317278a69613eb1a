/*
 * Keeps one event for each type in a map and passes triggers on to its listeners; an event is
 * created when its type is first used.
 */
#include "game/liveops/lavaquest/stage/LavaQuestEventManager.h"

namespace game {

void LavaQuestEventManager::Subscribe(LavaQuestEventType eventType, const Listener& listener) {
    _eventDictionary[eventType] += listener;
}
void LavaQuestEventManager::Unsubscribe(LavaQuestEventType eventType, const Listener& listener) {
    _eventDictionary[eventType] -= listener;
}
void LavaQuestEventManager::TriggerEvent(LavaQuestEventType eventType) { _eventDictionary[eventType](); }

}  // namespace game
