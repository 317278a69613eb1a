#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace game {

enum class LavaQuestEventType : int {
    ShowIntroComplete = 0,
    ShowTutorialComplete = 1,
    ShowPopupStageComplete = 2,
    Revive = 3,
    GiveUp = 4,
};
DESCRIBED_ENUM(LavaQuestEventType, ShowIntroComplete, ShowTutorialComplete, ShowPopupStageComplete, Revive, GiveUp)

// Through it the pieces of the lake say what the player has seen or chosen.
class LavaQuestEventManager : public engine::Component {
public:
    using Listener = engine::Delegate<void()>;

    void Subscribe(LavaQuestEventType eventType, const Listener& listener);
    void Unsubscribe(LavaQuestEventType eventType, const Listener& listener);
    void TriggerEvent(LavaQuestEventType eventType);
    DESCRIBED(LavaQuestEventManager)

private:
    std::map<LavaQuestEventType, engine::Event<>> _eventDictionary;
};

}  // namespace game
