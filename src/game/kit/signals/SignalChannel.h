#pragma once
#include "engine/base/events/Delegate.h"
#include "game/kit/signals/Subscription.h"

namespace game {

// Carries one kind of signal to its handlers. A new handler takes the place that has been free longest, so handlers
// run in the order they came only as long as none has left.
class AnySignalChannel {
public:
    AnySignalChannel() { Reset(); }

protected:
    struct Place {
        engine::AnyDelegate handler;
        std::uint64_t id = 0;  // 0: free
    };
    std::uint64_t Add(const engine::AnyDelegate& handler);
    void Remove(std::uint64_t id);

    std::vector<Place> places_;

private:
    void Reset();
    std::vector<std::size_t> free_;  // in the order they became so
    std::uint64_t lastId_ = 0;
};

template <class Signature>
class SignalChannel : public AnySignalChannel, public std::enable_shared_from_this<SignalChannel<Signature>> {
public:
    using Handler = engine::Delegate<Signature>;

    Subscription Subscribe(const Handler& handler) {
        return Subscription([self = this->shared_from_this(), id = Add(handler.Untyped())] { self->Remove(id); });
    }
    // Handlers are walked where they stand: one that leaves before its turn is not called, one that comes meanwhile
    // only when it takes a free place further on. A failure ends the walk.
    template <class Call>
    void Each(Call call) {
        const auto keep = this->shared_from_this();  // a handler may end the bus
        for (std::size_t i = 0, end = places_.size(); i < end && i < places_.size(); ++i) {
            if (places_[i].id == 0 || !places_[i].handler.Alive()) continue;
            const engine::AnyDelegate handler = places_[i].handler;
            call(handler);
        }
    }
};

}  // namespace game
