/*
 * Declares the character that acts out each press, with a table that turns buttons into animation
 * keys.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/brawnlark/play/PlayerInputType.h"

namespace game::brawnlark {

class SyncedAnimator;

// The player's character, a lark.
class Player final : public engine::Component {
public:
    engine::Ref<SyncedAnimator> syncedAnimator;
    // Each key stands for two triggers of the animator, the plain one and the one with "Wrong"
    // added, so a renamed key needs both.
    std::map<PlayerInputType, std::string> inputAnimationKeys{{PlayerInputType::Space, "Space"},
                                                              {PlayerInputType::LeftArrow, "Left"},
                                                              {PlayerInputType::RightArrow, "Right"}};

    void TriggerAnimation(PlayerInputType keyCode, float beatStart, float beatCount, bool isWrong);
    DESCRIBED(Player, syncedAnimator, inputAnimationKeys)
};

}  // namespace game::brawnlark
