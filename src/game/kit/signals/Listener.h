#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

// A component whose subscriptions end when it is disabled. Effects listen to many sources at once: events of other
// components, static events, bus messages and signals. Subscribing in OnEnabled is all they have to do.
class Listener : public engine::Component {
public:
    DESCRIBED(Listener)

protected:
    void OnDisabled() override { StopListening(); }  // an override calls it, too
    void StopListening();

    // An event that lasts for the whole run.
    template <class... A>
    void Listen(engine::Event<A...>& event, const typename engine::Event<A...>::Handler& handler) {
        event += handler;
        subscriptions_.Add(Subscription([&event, handler] { event -= handler; }));
    }
    // An event of an object, which may end before this component does.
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

private:
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
};

}  // namespace game
