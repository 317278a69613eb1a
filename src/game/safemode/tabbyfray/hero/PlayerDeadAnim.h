#pragma once

namespace game::tabbyfray {

// Called by an animator when it leaves a state. The hero of chapter 1 is no longer dead.
class PlayerDeadAnim final : public engine::Component {
public:
    void OnStateExit();
    DESCRIBED(PlayerDeadAnim, OnStateExit)
};

}  // namespace game::tabbyfray
