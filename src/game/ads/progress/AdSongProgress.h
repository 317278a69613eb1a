#pragma once
#include "game/result/RewardSongData.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// How interstitials turn into songs.
struct RewardSongDataComponent {
    int ads = 3;               // to be watched for one song
    int songs = 7;             // at most in a day
    float close = 5;           // seconds until a popup closes by itself
    float AutoMatchTimer = 2;  // seconds until the popup reveals the song by itself
    int rewardSongs = 12;      // from which the song is drawn
    DESCRIBED(RewardSongDataComponent, ads, songs, close, AutoMatchTimer, rewardSongs)
};

// Counts how many interstitials the player has watched for the next song. Each step is saved at once.
class AdSongProgress {
public:
    static RewardSongData& Data();
    static bool IsClaimable();  // today's limit is not reached, and there is a song to win

    void Begin();  // chooses the song; continues with a chest that was filled but never opened
    void CountAd() const;
    void Claim();
    bool IsFull() const { return isOpened_ || Data().CurrentWatched >= config.ads; }

    RewardSongDataComponent config;
    SongPtr song;  // null when none is left to win

private:
    bool isOpened_ = false;
};

}  // namespace game
