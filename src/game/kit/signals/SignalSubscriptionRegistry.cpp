#include "game/kit/signals/SignalSubscriptionRegistry.h"

#include <fmt/format.h>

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
    } else if (const Subscription* known = Find(id); known && !known->IsOver()) {
        engine::LogWarning(
            fmt::format("SignalSubscriptionRegistry: Subscription with ID '{}' already exists. This may indicate a "
                        "duplicate subscription attempt.",
                        id.ToString()));
    } else {
        if (known) RemoveSubscription(id);  // the known one was ended by its handle
        const auto isOver = [](const auto& one) { return one.second.IsOver() || !one.first.Callback.Alive(); };
        if (subscriptions_.size() == subscriptions_.capacity()) std::erase_if(subscriptions_, isOver);
        subscriptions_.emplace_back(id, subscription);
    }
}

const Subscription* SignalSubscriptionRegistry::Find(const SignalSubscriptionId& id) const {
    const auto found = std::ranges::find(subscriptions_, id, [](const auto& one) -> auto& { return one.first; });
    return found == subscriptions_.end() ? nullptr : &found->second;
}

Subscription SignalSubscriptionRegistry::GetSubscription(const SignalSubscriptionId& id) const {
    ThrowIfDisposed();
    if (const Subscription* found = Find(id)) return *found;
    engine::LogWarning(fmt::format("SignalSubscriptionRegistry: No subscription found for {}", id.ToString()));
    return {};
}

bool SignalSubscriptionRegistry::RemoveSubscription(const SignalSubscriptionId& id) {
    ThrowIfDisposed();
    return std::erase_if(subscriptions_, [&](const auto& one) { return one.first == id; }) > 0;
}

void SignalSubscriptionRegistry::Dispose() {
    disposed_ = true;
    for (const auto& [id, subscription] : std::exchange(subscriptions_, {})) subscription.Dispose();
}

void SignalSubscriptionRegistry::ThrowIfDisposed() const {
    if (disposed_) throw ObjectDisposed("SignalSubscriptionRegistry");
}

}  // namespace game
