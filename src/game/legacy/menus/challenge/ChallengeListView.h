#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/player/GamePlayMode.h"

namespace game {

class ChallengeItemView_UI;

// The three challenges. It shows the kept scores at once, and those of the server when they come.
class ChallengeListView final : public engine::Component {
public:
    std::vector<engine::Ref<ChallengeItemView_UI>> listItemData;

    static std::string KeyOf(GAME_PLAY_MODE mode);  // "beginner", "skilled", "master", or else "normal"
    static std::string& keyChallenge();             // whose leaderboard is opened
    static engine::Task<> PostScore(GAME_PLAY_MODE mode, int score);
    DESCRIBED(ChallengeListView, listItemData)

private:
    void OnEnabled() override;
    void ShowScores() const;
    engine::Task<> LoadMyScores();
    engine::Task<> LoadWorldScores();
};

}  // namespace game
