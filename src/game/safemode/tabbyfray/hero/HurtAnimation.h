#pragma once

namespace game::tabbyfray {

// Called by an animator when it leaves a state. The hero of the yard is no longer hurt. Unused in the game.
class HurtAnimation final : public engine::Component {
public:
    void OnStateExit();
    DESCRIBED(HurtAnimation, OnStateExit)
};

}  // namespace game::tabbyfray
