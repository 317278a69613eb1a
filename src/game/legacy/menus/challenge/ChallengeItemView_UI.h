#pragma once
#include "engine/scene/Component.h"
#include "game/player/GamePlayMode.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A challenge: its best scores, its song and its leaderboard.
class ChallengeItemView_UI final : public engine::Component {
public:
    GAME_PLAY_MODE itemMode = GAME_PLAY_MODE::CHALLENGE_BEGINNER;
    std::string typeSong;  // the type that its song has in the song table
    engine::Ref<engine::Label> lbWordBestValue, lbYourBest;

    void SetWordBestScore(int score) const;  // 0: none yet
    void SetYouBestScore(int score) const;
    void OnChallengeButtonClicked();
    void PlaySong();
    void OpenDailyLeaderBoard() const;
    DESCRIBED(ChallengeItemView_UI, itemMode, typeSong, lbWordBestValue, lbYourBest, OnChallengeButtonClicked,
              OpenDailyLeaderBoard)
};

}  // namespace game
