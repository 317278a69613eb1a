#pragma once
#include "engine/base/events/Event.h"

namespace game {

// An entry of a table of events, whatever their arguments are.
struct EventInfoBase {
    virtual ~EventInfoBase() = default;
};

// The listeners of one event in such a table. It is made when the first of them comes.
template <class... Arguments>
struct EventInfo : EventInfoBase {
    explicit EventInfo(const engine::Delegate<void(Arguments...)>& first) { listeners += first; }
    engine::Event<Arguments...> listeners;
};

}  // namespace game
