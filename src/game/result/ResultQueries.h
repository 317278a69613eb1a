#pragma once
#include "engine/base/Prelude.h"

namespace game {

struct ConfigSongDataItem;

// What a result layout may ask about the play and the player, beyond what SettlePlay answers. Unused in the game.
struct ResultQueries {
    struct Best {
        bool isNewHigh = false;
        int highScore = 0;  // this play's when it is new, else the stored one
    };

    // Both store the play first, which counts only once, and show a new best on the result's card.
    static bool IsNewHighScore();
    static Best CheckAndUpdateScore();

    // Gives the profile's older level its experience, doubled while an offer for that runs. Then shows the hint at
    // premium songs if it is due.
    static void SyncUserLevel(int scoreExp);
    static bool ProgressDoubleExp();  // true while an offer doubles the experience

    // The next song that was never played; null when all were.
    static std::shared_ptr<ConfigSongDataItem> GetNextSongForKid();
    static bool WillQuestRewardSong();
    static bool ShownAdAndNotDoneReward(bool doneRewardSong);
    static bool showedPopup(const std::string& id);  // `id` names a promotion
    static bool useFacebookLogin();
    static bool useLogin();
};

}  // namespace game
