#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/types/Any.h"
#include "game/kit/signals/Subscription.h"
#include "game/safemode/kit/SafeModeEventID.h"

namespace game::safemode {

using EventData = std::vector<engine::Any>;  // what comes along; often nothing
using EventCallback = engine::Delegate<void(const EventData&)>;

// What came along at a place, when it is a T; otherwise null.
template <class T>
T* Payload(const EventData& data, std::size_t place = 0) {
    return place < data.size() ? data[place].Find<T>() : nullptr;
}

// The event bus of the small games. It lasts for the whole run.
//
//     SafeModeEventManager::Subscribe(SafeModeEventID::OnNoteHit, {this, &Score::OnNoteHit});
//     SafeModeEventManager::RaiseEvent(SafeModeEventID::OnNoteHit, {hit});
//
// Callbacks run in the order they subscribed, over the list as it stood when the raise began. One that subscribed twice
// is called twice; unsubscribing removes the last. A failure stops the raise and goes to the raiser. Those of a
// component that was destroyed fall silent.
class SafeModeEventManager {
public:
    static Subscription Subscribe(SafeModeEventID eventID, EventCallback callback);
    static void Unsubscribe(SafeModeEventID eventID, const EventCallback& callback);
    static void RaiseEvent(SafeModeEventID eventID, const EventData& data = {});
    static void ClearAllEvents();
    static bool HasSubscribers(SafeModeEventID eventID);
};

}  // namespace game::safemode
