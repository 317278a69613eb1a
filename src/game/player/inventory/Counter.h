#pragma once
#include "engine/base/PerRun.h"
#include "game/songs/Stars.h"

namespace game {

// What is counted while a song is played. Cleared when a new play begins.
struct Counter {
    static constexpr std::string_view KeyScore = "Score", KeyHeart = "Heart", KeyBonus = "Bonus", KeyStar = "Star",
                                      KeyCrown = "Crown";
    static constexpr int maxSegenment = 2 * kStars;  // with the crowns

    int touches = 0;  // fingers that were down at each tap
    int tile_hit = 0;
    int perfect = 0, great = 0, good = 0, bad = 0;
    int perfect_streak = 0;  // the longest row of perfect hits
    int current_perfect_streak = 0;
    float time_played = 0;       // seconds
    int continue_count = 0;      // shields shown, or revives if there were more of those
    int cache_ads_continue = 0;  // revives paid with a video
    int coin_collected = 0, diamond_collected = 0;
    bool user_not_play_endless = false;  // the player was asked for another round, and declined
    int score = 0;
    int star = 0;       // 1 to 3 stars, 4 to 6: with as many crowns
    int raceStars = 0;  // those that the song race has counted
    int bonusTileHit = 0;
    bool isResultStored = false;  // the profile has this play, or its first rounds
    bool isPayNoted = false;      // the save of unpaid plays has what they earn
    bool isResultPaid = false;    // its coins and experience were granted

    // --- counts by name. The score is the one above, whatever was counted under its name.
    std::map<std::string, int, std::less<>> countData;
    std::vector<int> listScore;  // what was counted under KeyScore
    int GetQuantity(std::string_view key) const;
    int Count(std::string_view key, int value);  // answers the sum
    void Remove(std::string_view key);

    // How well the song was played, for the words at its end: 1 all perfect, 10 without a slip, 2 to 5 three stars, 6
    // to 9 less than that. Within a group chance decides.
    int GetTextStateWhenFinishSong() const;
    // Whether the counts add up: every hit has its judgement, and points come only from hits.
    bool ValidateAutoPlay() const;

    void AddScore(int value) { score = value; }  // in its place, despite the name
    int GetHideScore() const { return score; }
    int sagaCurrentPoint();
    std::function<int()> getSagaPointFunc;

    void Clear();  // all but the saga's point

private:
    int sagaCurrentPoint_ = 0;  // as last told
};

Counter& TheCounter();

}  // namespace game
