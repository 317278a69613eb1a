#pragma once

namespace game::tabbyfray {

// Called by an animator when it leaves a state. An effect that has played is destroyed. Unused in the game.
class AnimEndDestory final : public engine::Component {
public:
    void OnStateExit();
    DESCRIBED(AnimEndDestory, OnStateExit)
};

}  // namespace game::tabbyfray
