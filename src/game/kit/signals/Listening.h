#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

// Subscriptions of all kinds that end together: to events of objects, static events, bus messages and signals.
// For classes that have a base of their own and say when to stop; plain components derive from Listener.
//
//     class PlayAnalytics : public SingletonMono<PlayAnalytics>, protected Listening
//     Listen(core, core.OnGameStart, {this, &PlayAnalytics::OnGameStart});
class Listening {
protected:
    void StopListening();

    // An event that lasts longer than this object: a static one, or one of a service below.
    template <class... A>
    void Listen(engine::Event<A...>& event, const typename engine::Event<A...>::Handler& handler) {
        event += handler;
        subscriptions_.Add(Subscription([&event, handler] { event -= handler; }));
    }
    // An event of an object, which may end before this one does.
    template <class... A>
    void Listen(engine::Object& source, engine::Event<A...>& event,
                const typename engine::Event<A...>::Handler& handler) {
        event += handler;
        subscriptions_.Add(Subscription([source = engine::Ref<engine::Object>(source), &event, handler] {
            if (source) event -= handler;
        }));
    }
    void Listen(MessageBusType type, const MessageBus::Handler& handler) { messages_.Add(type, handler); }
    template <class Signal>
    void Listen(SignalBus* bus, const SignalBus::Handler<Signal>& handler) {  // nothing without a bus
        if (bus) subscriptions_.Add(bus->Subscribe<Signal>(handler));
    }
    void Listen(Subscription made) { subscriptions_.Add(std::move(made)); }

private:
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
};

}  // namespace game
