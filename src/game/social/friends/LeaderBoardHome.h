#pragma once
#include "game/kit/bus/MessageBus.h"

namespace game {

// The leaderboard block of the older home screens. It always ends with its invitation to sign in.
class LeaderBoardHome : public engine::Component {
public:
    engine::Ref<engine::Entity> login, data, watingAnim;

    void SetActive() const;
    void OnLoginClick();
    DESCRIBED(LeaderBoardHome, login, data, watingAnim, OnLoginClick)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void EndWaiting();

    bool isLogingFB = false;
    MessageSubscriptions messages_;
};

}  // namespace game
