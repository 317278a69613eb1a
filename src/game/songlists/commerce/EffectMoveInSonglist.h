#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// The effect that shows where a bought song goes when the player does not play it at once.
class EffectMoveInSonglist : public engine::Component {
public:
    engine::Event<> run;  // the animator and the sound of the effect are bound to it
    DESCRIBED(EffectMoveInSonglist, run)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    MessageSubscriptions messages_;
};

}  // namespace game
