#pragma once
#include "engine/scene/Component.h"
#include "game/kit/signals/Listening.h"

namespace game {

// A component whose subscriptions end when it is disabled: calling Listen in OnEnabled is all it has to do.
class Listener : public engine::Component, protected Listening {
public:
    DESCRIBED(Listener)

protected:
    void OnDisabled() override { StopListening(); }  // an override calls it, too
};

}  // namespace game
