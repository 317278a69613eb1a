#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// What a result layout may ask about the play and the player, beyond what SettlePlay answers.
struct ResultQueries {
    struct Best {
        bool isNewHigh = false;
        int highScore = 0;  // this play's when it is new, else the stored one
    };

    // Both store the play, as often as they like: it counts once. The result's card is told of a new best.
    static bool IsNewHighScore();
    static Best CheckAndUpdateScore();

    // Experience for the profile's own level, doubled while an offer runs; then the hint at premium songs, when due.
    static void SyncUserLevel(int scoreExp);
    static bool ProgressDoubleExp();  // whether one runs

    static std::shared_ptr<ConfigSongDataItem> GetNextSongForKid();  // the next that was never played; may be null
    static bool WillQuestRewardSong();
    static bool ShownAdAndNotDoneReward(bool doneRewardSong);
    static bool showedPopup(const std::string& id);  // of a promotion
    static bool useFacebookLogin();
    static bool useLogin();
};

}  // namespace game
