/*
 * Holds one best score for each challenge and picks the field by game mode, so that reading,
 * writing and comparing agree on which one is meant.
 */
#pragma once
#include "game/player/GamePlayMode.h"

namespace game {

// The best scores in the three challenges, as they are kept.
struct ChallengeBestScore {
    static constexpr const char *kMine = "CHALLENGE_MYSCORE", *kWorlds = "CHALLENGE_WORLDSCORE";  // preferences

    int beginner = 0, skilled = 0, master = 0;
    DESCRIBED(ChallengeBestScore, beginner, skilled, master)

    static ChallengeBestScore Kept(const char* preference);
    void Keep(const char* preference) const;
    static void EnterMine(GAME_PLAY_MODE mode, int score);  // if it is better

    int GetBestScoreByType(GAME_PLAY_MODE mode) const {
        if (mode == GAME_PLAY_MODE::CHALLENGE_BEGINNER) return beginner;
        // Every mode other than the first two falls to master, so callers must pass challenge
        // modes only.
        return mode == GAME_PLAY_MODE::CHALLENGE_SKILLED ? skilled : master;
    }
    void SetScoreByType(GAME_PLAY_MODE mode, int score) {
        int& kept = mode == GAME_PLAY_MODE::CHALLENGE_BEGINNER  ? beginner
                    : mode == GAME_PLAY_MODE::CHALLENGE_SKILLED ? skilled
                                                                : master;
        kept = score;
    }
    // An equal score is not a new best: with 500 kept, 500 gives false and 501 true.
    bool IsNewBestScore(GAME_PLAY_MODE mode, int score) const { return GetBestScoreByType(mode) < score; }
};

}  // namespace game
