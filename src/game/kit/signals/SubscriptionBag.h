/*
 * Gathers subscriptions so that a single call ends them all. HandlerSubscribeEvents gives a
 * handler its own bag to fill, and DisposeSubscriptions empties that bag again.
 */
#pragma once
#include "game/kit/signals/Subscription.h"

namespace game {

// Subscriptions that end together.
class SubscriptionBag {
public:
    SubscriptionBag& Add(Subscription subscription) {
        subscriptions_.push_back(std::move(subscription));
        return *this;
    }
    void Dispose() {
        // The list is taken out first, so the bag is already empty while its subscriptions end.
        // One added meanwhile is kept for the next Dispose.
        for (const Subscription& subscription : std::exchange(subscriptions_, {})) subscription.Dispose();
    }

private:
    std::vector<Subscription> subscriptions_;
};

// Something that subscribes to several signals at once.
class ISubscriptionHandler {
public:
    virtual ~ISubscriptionHandler() = default;
    virtual void SubscribeEvents(SubscriptionBag& bag) = 0;
    SubscriptionBag Subscriptions;
};
inline void HandlerSubscribeEvents(ISubscriptionHandler& handler) { handler.SubscribeEvents(handler.Subscriptions); }
inline void DisposeSubscriptions(ISubscriptionHandler& handler) { handler.Subscriptions.Dispose(); }

}  // namespace game
