/*
 * Declares the component of the older social tab: references to the leaderboard and to the tab's
 * entities, and a set of tap handlers. The handlers are const, so a tap leaves the references as
 * they are. DESCRIBED lists both groups, while the two engine hooks stay private and out of it.
 */
#pragma once
#include "engine/scene/Component.h"

namespace game {

class LeaderBoardHome;

// The older social tab: leaderboard, modes, free diamonds, and what remote switches add to it.
class MergeScene_Aug2_Op_3_4 final : public engine::Component {
public:
    engine::Ref<LeaderBoardHome> leaderBoard;
    std::vector<engine::Ref<engine::Entity>> btnSetting;
    engine::Ref<engine::Entity> dailyReward, event, groupAllParent;
    engine::Ref<engine::Entity> appleMusicButton;

    void PlayBattleModeTap() const;
    void ChallengeModeTap() const;
    void FreeDiamondsTap() const;
    void ShowDailyReward() const;
    void ShowEvents() const;
    void MoreGame() const;
    void AppleMusic() const;
    DESCRIBED(MergeScene_Aug2_Op_3_4, leaderBoard, btnSetting, dailyReward, event, groupAllParent, appleMusicButton,
              PlayBattleModeTap, ChallengeModeTap, FreeDiamondsTap, ShowDailyReward, ShowEvents, MoreGame, AppleMusic)

private:
    void OnCreated() override;
    void OnEnabled() override;
};

}  // namespace game
