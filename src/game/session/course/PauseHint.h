#pragma once
#include "engine/scene/Component.h"

namespace game {

// Tells the player how to go on while the play stands still: after an interruption, or at a tile that waits for its
// tap.
class PauseHint : public engine::Component {
public:
    engine::Ref<engine::Entity> hint;        // after an interruption
    engine::Ref<engine::Entity> invitation;  // to tap the tile on the line
    float patience = 1.5f;                   // seconds that a player gets before the invitation
    DESCRIBED(PauseHint, hint, invitation, patience)

private:
    void OnFrame() override;

    float waited_ = 0;  // seconds
};

}  // namespace game
