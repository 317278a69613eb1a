#include "game/kit/signals/SignalBus.h"

#include "engine/base/Log.h"
#include "engine/host/Journal.h"

namespace game {

ISignalDeclaration* SignalBus::Find(const Place& place) {
    const auto found = declared_.find(place);
    if (found != declared_.end()) return found->second.get();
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
