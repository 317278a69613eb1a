#include "game/kit/signals/SignalBus.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/host/Journal.h"

namespace game {

ISignalDeclaration* SignalBus::FindHere(const Place& place) const {
    for (const auto& [where, declaration] : declared_) {
        if (where == place) return declaration.get();
    }
    return nullptr;
}

ISignalDeclaration* SignalBus::Find(const Place& place) {
    if (ISignalDeclaration* here = FindHere(place)) return here;
    if (parent_) {
        if (ISignalDeclaration* outer = parent_->Find(place)) return outer;
    }
    const auto& [key, signal] = place;
    engine::LogError(
        key ? fmt::format("SignalBus: Keyed signal of type '{}' with key type '{}' not declared in this container or "
                          "any parent container.",
                          signal.SimpleName(), key.SimpleName())
            : fmt::format("SignalBus: Signal of type '{}' not declared in this container or any parent container.",
                          signal.SimpleName()));
    return nullptr;
}

Subscription SignalBus::Keep(const SignalSubscriptionId& id, Subscription subscription) {
    subscriptions_.RegisterSubscription(id, subscription);
    return subscription;
}

void SignalBus::End(const SignalSubscriptionId& id) {
    if (disposed_) return;
    const Subscription subscription = subscriptions_.GetSubscription(id);
    if (!subscription) return;
    subscription.Dispose();
    subscriptions_.RemoveSubscription(id);
}

void SignalBus::Dispose() {
    if (disposed_) return;
    subscriptions_.Dispose();
    declared_.clear();
    disposed_ = true;
}

void SignalBus::BeginFire(TypeId signal) const {
    ThrowIfDisposed();
    if (engine::TheJournal().On()) engine::TheJournal().Note("signal", signal.SimpleName());
}

void SignalBus::ThrowIfDisposed() const {
    if (disposed_) throw ObjectDisposed("SignalBus");
}

}  // namespace game
