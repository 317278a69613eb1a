#pragma once
#include "engine/base/events/Event.h"

namespace game {

// An entry of a table of events, whatever their arguments are.
struct EventInfoBase {
    virtual ~EventInfoBase() = default;
    virtual std::size_t Count() const = 0;  // of listeners
};

// The listeners of one event in such a table. It is made when the first of them comes.
template <class... Arguments>
struct EventInfo : EventInfoBase {
    explicit EventInfo(const engine::Delegate<void(Arguments...)>& first) { listeners += first; }
    std::size_t Count() const override { return listeners.Count(); }
    engine::Event<Arguments...> listeners;
};

}  // namespace game
