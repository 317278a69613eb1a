#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// Runs when a bought song is put aside for later.
class EffectMoveInSonglist : public engine::Component {
public:
    engine::Event<> run;  // to an animator and a sound
    DESCRIBED(EffectMoveInSonglist, run)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    MessageSubscriptions messages_;
};

}  // namespace game
