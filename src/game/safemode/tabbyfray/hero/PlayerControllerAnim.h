#pragma once

namespace game::tabbyfray {

// Called by an animator when it leaves a state. The hero is no longer hurt.
class PlayerControllerAnim final : public engine::Component {
public:
    void OnStateExit();
    DESCRIBED(PlayerControllerAnim, OnStateExit)
};

}  // namespace game::tabbyfray
