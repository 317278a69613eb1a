#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/player/GamePlayMode.h"

namespace engine {
class Label;
}

namespace game {

// A challenge: its best scores, its song and its leaderboard.
class ChallengeItemView_UI final : public engine::Component {
public:
    GAME_PLAY_MODE itemMode = GAME_PLAY_MODE::CHALLENGE_BEGINNER;
    std::string typeSong;  // of its song in the table
    engine::Ref<engine::Label> lbWordBestValue, lbYourBest;

    void SetWordBestScore(int score) const;  // 0: none yet
    void SetYouBestScore(int score) const;
    void OnChallengeButtonClicked();
    void PlaySong();
    void OpenDailyLeaderBoard() const;
    DESCRIBED(ChallengeItemView_UI, itemMode, typeSong, lbWordBestValue, lbYourBest, OnChallengeButtonClicked,
              OpenDailyLeaderBoard)
};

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
