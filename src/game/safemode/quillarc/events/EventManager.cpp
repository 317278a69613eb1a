/*
 * Defines the untyped half of the event hub and the one state behind all of it. Subscribing adds a
 * listener under its event and hands back the matching removal; publishing calls that event's
 * listeners at once.
 */
#include "game/safemode/quillarc/events/EventManager.h"

#include "engine/base/PerRun.h"

namespace game::quillarc {

EventManager::State& EventManager::Hub() {
    static engine::PerRun<State> hub;
    return *hub;
}

Subscription EventManager::Subscribe(GameEvent eventType, const Listener& listener) {
    Hub()._eventDictionary[eventType] += listener;
    return Subscription([eventType, listener] { Unsubscribe(eventType, listener); });
}
void EventManager::Unsubscribe(GameEvent eventType, const Listener& listener) {
    Hub()._eventDictionary[eventType] -= listener;
}
void EventManager::Publish(GameEvent eventType) { Hub()._eventDictionary[eventType](); }

void EventManager::PublishNotePrepare(const SafeModeNoteData& note) {
    // The game's own listeners hear of the note first; if one of them throws, the kit is not told.
    Hub()._notePrepareEvent(note);
    safemode::TheLaneShooterNotes().notePrepare(note);
}

void EventManager::ThrowOtherType(GameEvent eventType) {
    throw std::invalid_argument(engine::KeyToText(eventType) + " has listeners of another type");
}

}  // namespace game::quillarc
