#pragma once
#include <set>

#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace engine {
class Template;
}

namespace game {

enum class EventName : int { Empty = 0, LavaQuest = 1 };
DESCRIBED_ENUM(EventName, Empty, LavaQuest)

// Knows what the live events bring to screens that all of them share.
class EventService : public SingletonOf<EventService> {
public:
    static EventName GetEventName();  // of this play

    void RegisterRevivePopup(EventName name) { revivePopups_.insert(name); }
    bool HasRevivePopupOverride(EventName name) const { return revivePopups_.contains(name); }
    // Null when the event has none.
    static engine::Task<engine::Ref<engine::Template>> LoadRevivePopupAsync(EventName name, engine::CancelToken token);

private:
    std::set<EventName> revivePopups_;
};

}  // namespace game
