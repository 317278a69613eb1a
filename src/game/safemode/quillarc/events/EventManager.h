/*
 * Passes events between components through one shared State that Hub() returns. Named events sit
 * in two tables keyed by GameEvent, one for calls without data and one for calls with data, while
 * notes, collisions and taps have typed channels of their own. Each subscribing call adds the
 * listener and returns a Subscription holding the matching removal. Publishing runs the listeners
 * before it returns, so data passed by reference need only live as long as the call.
 */
#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/signals/Subscription.h"
#include "game/safemode/quillarc/chart/SafeModeNoteData.h"
#include "game/safemode/quillarc/events/GameEvent.h"

namespace game::quillarc {

// The event hub of the game: no component knows another one. Listeners run in the order they were added, within the
// call that raises; a failure goes to the raiser. The hub outlives scenes, the listeners of a scene leave with it.
//
//     Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &NoteScheduler::Init}));
//     EventManager::Publish(GameEvent::LoadSongComplete, songData);
class EventManager {
public:
    // --- named events, without an argument or with one. An event has listeners of one argument's type at a time.
    using Listener = engine::Delegate<void()>;
    template <class T>
    using ListenerTo = engine::Delegate<void(const T&)>;

    // The tables are separate: publishing an event without data does not reach listeners that
    // subscribed to the same event with data.
    static Subscription Subscribe(GameEvent eventType, const Listener& listener);
    static void Unsubscribe(GameEvent eventType, const Listener& listener);
    static void Publish(GameEvent eventType);
    template <class T>
    static Subscription Subscribe(GameEvent eventType, const ListenerTo<T>& listener) {
        // A reference into the hub's map, so assigning to it below replaces the event's entry
        // itself.
        std::shared_ptr<Listeners>& known = WithData(eventType);
        // Another argument type is refused only while listeners of the old type remain. With one
        // SongDataRef listener on an event, subscribing with SongList throws; after that listener
        // has left, the count is 0 and the next line puts a new list in place of the old one.
        if (known && !Of<T>(known) && known->Count() > 0) ThrowOtherType(eventType);
        if (!Of<T>(known)) known = std::make_shared<ListenersTo<T>>();
        Of<T>(known)->event += listener;
        // Both values are captured by copy, because the removal runs long after this call's
        // references have ended.
        return Subscription([eventType, listener] { Unsubscribe<T>(eventType, listener); });
    }
    template <class T>
    static void Unsubscribe(GameEvent eventType, const ListenerTo<T>& listener) {
        // There is nothing to remove when the event has no list yet, or when its list has since
        // been replaced by one of another type.
        if (ListenersTo<T>* known = Of<T>(WithData(eventType))) known->event -= listener;
    }
    template <class T>
    static void Publish(GameEvent eventType, const T& eventData) {
        // The copied pointer keeps the list alive during the call. A listener may remove the last
        // listeners and subscribe with another type, which replaces the map's entry while its
        // event is still running.
        const std::shared_ptr<Listeners> keep = WithData(eventType);
        // T is taken from the argument and must match the subscribed type exactly; data of another
        // type reaches nobody and raises no error.
        if (const ListenersTo<T>* known = Of<T>(keep)) known->event(eventData);
    }

    // --- channels
    using NoteListener = engine::Delegate<void(const SafeModeNoteData&)>;
    using CollisionListener = engine::Delegate<void(const CollisionEvent&)>;
    using TapListener = engine::Delegate<void(const TapEvent&)>;

    static Subscription SubscribeNotePrepare(const NoteListener& listener) {
        return Add(&State::_notePrepareEvent, listener);
    }
    static void UnsubscribeNotePrepare(const NoteListener& listener) { Hub()._notePrepareEvent -= listener; }
    static void PublishNotePrepare(const SafeModeNoteData& note);  // also tells the kit's ProgressShoot
    static Subscription SubscribeNoteTrigger(const NoteListener& listener) {
        return Add(&State::_noteTriggerEvent, listener);
    }
    static void UnsubscribeNoteTrigger(const NoteListener& listener) { Hub()._noteTriggerEvent -= listener; }
    static void PublishNoteTrigger(const SafeModeNoteData& note) { Hub()._noteTriggerEvent(note); }
    static Subscription SubscribeBlockOnCollision(const CollisionListener& listener) {
        return Add(&State::_blockOnCollision, listener);
    }
    static void UnsubscribeBlockOnCollision(const CollisionListener& listener) { Hub()._blockOnCollision -= listener; }
    static void PublishBlockOnCollision(const CollisionEvent& hit) { Hub()._blockOnCollision(hit); }
    static Subscription SubscribeBlockBreak(const CollisionListener& listener) {
        return Add(&State::_blockBreak, listener);
    }
    static void UnsubscribeBlockBreak(const CollisionListener& listener) { Hub()._blockBreak -= listener; }
    static void PublishBlockBreak(const CollisionEvent& hit) { Hub()._blockBreak(hit); }
    static Subscription SubscribeTapEvent(const TapListener& listener) { return Add(&State::_tapEvent, listener); }
    static void UnsubscribeTapEvent(const TapListener& listener) { Hub()._tapEvent -= listener; }
    static void PublishTapEvent(const TapEvent& tap) { Hub()._tapEvent(tap); }

private:
    // Hides the argument type, so that lists of different types fit in one map and can be counted
    // without knowing T.
    struct Listeners {
        virtual ~Listeners() = default;
        virtual std::size_t Count() const = 0;
    };
    template <class T>
    struct ListenersTo : Listeners {
        engine::Event<const T&> event;
        std::size_t Count() const override { return event.Count(); }
    };
    template <class T>
    static ListenersTo<T>* Of(const std::shared_ptr<Listeners>& listeners) {
        // Gives null both for an empty pointer and for a list of another type; callers treat the
        // two alike.
        return dynamic_cast<ListenersTo<T>*>(listeners.get());
    }
    struct State {
        std::map<GameEvent, engine::Event<>> _eventDictionary;
        std::map<GameEvent, std::shared_ptr<Listeners>> _eventWithDataDictionary;
        engine::Event<const SafeModeNoteData&> _notePrepareEvent, _noteTriggerEvent;
        engine::Event<const CollisionEvent&> _blockOnCollision, _blockBreak;
        engine::Event<const TapEvent&> _tapEvent;
    };
    static State& Hub();
    // Serves all channels. The channel is named by a pointer to a member, not a reference, so the
    // stored removal looks the hub up anew when it runs.
    template <class T>
    static Subscription Add(engine::Event<const T&> State::* channel, const ListenerTo<T>& listener) {
        Hub().*channel += listener;
        return Subscription([channel, listener] { Hub().*channel -= listener; });
    }
    // Looking up an unknown event creates an empty entry, so callers must expect null.
    static std::shared_ptr<Listeners>& WithData(GameEvent eventType) {
        return Hub()._eventWithDataDictionary[eventType];
    }
    [[noreturn]] static void ThrowOtherType(GameEvent eventType);
};

}  // namespace game::quillarc
