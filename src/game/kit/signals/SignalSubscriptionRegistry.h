#pragma once
#include "engine/base/events/Delegate.h"
#include "game/kit/container/BindingId.h"
#include "game/kit/signals/Subscription.h"

namespace game {

// A service was used after its end.
struct ObjectDisposed : std::logic_error {
    explicit ObjectDisposed(const std::string& name) : std::logic_error(name + " is disposed") {}
};

// What a subscription is found by again: the signal, its key when it has one, and the handler.
struct SignalSubscriptionId {
    BindingId SignalId;
    engine::AnyDelegate Callback;
    std::string ToString() const;
    friend bool operator==(const SignalSubscriptionId&, const SignalSubscriptionId&) = default;
};

// The subscriptions made through one bus, so that they end with it, or when their handler is handed in again.
class SignalSubscriptionRegistry {
public:
    ~SignalSubscriptionRegistry() { Dispose(); }
    // Of two equal ones the first is kept; the other lives on, known only to who holds its handle.
    void RegisterSubscription(const SignalSubscriptionId& id, const Subscription& subscription);
    Subscription GetSubscription(const SignalSubscriptionId& id) const;
    bool RemoveSubscription(const SignalSubscriptionId& id);
    std::size_t Count() const { return subscriptions_.size(); }
    void Dispose();

private:
    void ThrowIfDisposed() const;
    const Subscription* Find(const SignalSubscriptionId& id) const;
    std::vector<std::pair<SignalSubscriptionId, Subscription>> subscriptions_;
    bool disposed_ = false;
};

}  // namespace game
