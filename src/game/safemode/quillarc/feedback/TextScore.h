#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Label;
}

namespace game::quillarc {

struct CollisionEvent;

// Shows the score, which pulses with each point.
class TextScore final : public Listener {
public:
    engine::Ref<engine::Label> _text;
    DESCRIBED(TextScore, _text)

private:
    void OnEnabled() override;
    void HandleScore(const CollisionEvent& collisionEvent);
    int _score = 0;
};

}  // namespace game::quillarc
