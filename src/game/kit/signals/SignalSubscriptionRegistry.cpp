#include "game/kit/signals/SignalSubscriptionRegistry.h"

#include "engine/base/Log.h"

namespace game {

std::string SignalSubscriptionId::ToString() const {
    return fmt::format("(SignalId: {}, Callback: a method of {})", SignalId.ToString(), Callback.self);
}

void SignalSubscriptionRegistry::RegisterSubscription(const SignalSubscriptionId& id,
                                                      const Subscription& subscription) {
    ThrowIfDisposed();
    if (!subscription) {
        engine::LogError(
            fmt::format("SignalSubscriptionRegistry: Cannot register null subscription for ID '{}'.", id.ToString()));
    } else if (!subscriptions_.emplace(id, subscription).second) {
        engine::LogWarning(
            fmt::format("SignalSubscriptionRegistry: Subscription with ID '{}' already exists. This may indicate a "
                        "duplicate subscription attempt.",
                        id.ToString()));
    }
}

Subscription SignalSubscriptionRegistry::GetSubscription(const SignalSubscriptionId& id) const {
    ThrowIfDisposed();
    const auto found = subscriptions_.find(id);
    if (found != subscriptions_.end()) return found->second;
    engine::LogWarning(fmt::format("SignalSubscriptionRegistry: No subscription found for {}", id.ToString()));
    return {};
}

bool SignalSubscriptionRegistry::RemoveSubscription(const SignalSubscriptionId& id) {
    ThrowIfDisposed();
    return subscriptions_.erase(id) > 0;
}

void SignalSubscriptionRegistry::Dispose() {
    disposed_ = true;
    for (const auto& [id, subscription] : std::exchange(subscriptions_, {})) subscription.Dispose();
}

void SignalSubscriptionRegistry::ThrowIfDisposed() const {
    if (disposed_) throw ObjectDisposed("SignalSubscriptionRegistry");
}

}  // namespace game
