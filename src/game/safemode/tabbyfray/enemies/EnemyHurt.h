#pragma once

namespace game::tabbyfray {

// Called by an enemy's animator when it leaves the state of being hurt.
class EnemyHurt final : public engine::Component {
public:
    void OnStateExit();
    DESCRIBED(EnemyHurt, OnStateExit)
};

}  // namespace game::tabbyfray
