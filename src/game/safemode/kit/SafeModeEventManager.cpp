#include "game/safemode/kit/SafeModeEventManager.h"

#include <map>

#include "engine/base/PerRun.h"

namespace game::safemode {
namespace {
using Callbacks = std::vector<EventCallback>;
engine::PerRun<std::map<SafeModeEventID, Callbacks>> eventDictionary;
}  // namespace

Subscription SafeModeEventManager::Subscribe(SafeModeEventID eventID, EventCallback callback) {
    Callbacks& callbacks = (*eventDictionary)[eventID];
    std::erase_if(callbacks, [](const EventCallback& one) { return !one; });
    callbacks.push_back(callback);
    return Subscription([eventID, callback] { Unsubscribe(eventID, callback); });
}

void SafeModeEventManager::Unsubscribe(SafeModeEventID eventID, const EventCallback& callback) {
    const auto entry = eventDictionary->find(eventID);
    if (entry == eventDictionary->end()) return;
    Callbacks& callbacks = entry->second;
    const auto last = std::find(callbacks.rbegin(), callbacks.rend(), callback);
    if (last != callbacks.rend()) callbacks.erase(std::next(last).base());
    if (callbacks.empty()) eventDictionary->erase(entry);
}

void SafeModeEventManager::RaiseEvent(SafeModeEventID eventID, const EventData& data) {
    const auto entry = eventDictionary->find(eventID);
    if (entry == eventDictionary->end()) return;
    const Callbacks callbacks = entry->second;
    for (const EventCallback& callback : callbacks) {
        if (callback) callback(data);
    }
}

void SafeModeEventManager::ClearAllEvents() { eventDictionary->clear(); }
bool SafeModeEventManager::HasSubscribers(SafeModeEventID eventID) { return eventDictionary->contains(eventID); }

}  // namespace game::safemode
