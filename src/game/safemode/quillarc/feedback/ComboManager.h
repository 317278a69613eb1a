#pragma once
#include "game/kit/signals/Listener.h"

namespace game::quillarc {

class TextFly;
struct CollisionEvent;

// Counts hits on glass in a row, and lets a text fly up over the lane of each hit.
class ComboManager final : public Listener {
public:
    engine::Ref<TextFly> _miss, _perfect;
    int Count() const { return countCombo; }
    void UpdateCombo(const CollisionEvent& collisionEvent);  // without a text
    void HandleCameraShake() const;
    DESCRIBED(ComboManager, _miss, _perfect)

private:
    void OnEnabled() override;
    void HandleCombo(const CollisionEvent& collisionEvent);
    int countCombo = 0;
};

}  // namespace game::quillarc
