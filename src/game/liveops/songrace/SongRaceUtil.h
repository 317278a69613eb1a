#pragma once
#include "engine/base/types/Type.h"

namespace game {

struct ConfigSongDataItem;

// Where the player is, as the race tells analytics.
enum class SongRaceLocationState : int { home = 0, result = 1, other = 2 };
DESCRIBED_ENUM(SongRaceLocationState, home, result, other)

// What the race's screens share for the run. None of it is saved.
struct SongRaceUtil {
    static constexpr int kNoRank = -1;
    static constexpr int kLastWinner = 3;  // the ranks up to this one win something
    static constexpr std::array SongRaceFakeUserName{"Pink Bunny", "Mochi Girl", "Soft Peach", "Bunny Boo",
                                                     "Cherry Pop", "Sugar Star", "Fairy Bean", "Honey Puff",
                                                     "Peach Glow", "Luna Pop"};

    std::vector<std::shared_ptr<ConfigSongDataItem>> RewardedSongList;  // granted by the last prize
    std::vector<std::string> RewardedAvatarList;                        // ids of avatars granted by it
    int RewardedCoins = 0;                                              // granted by it
    int OldRank = 0;
    int EndRank = kNoRank;  // fixed when the end of a race is shown
    SongRaceLocationState SongRaceCurrentLocation = SongRaceLocationState::home;
    int StarsOnTheWay = 0;  // counted already, but they have yet to fly from the result into the race's card

    void Reset() { *this = {}; }
    bool HasWon() const { return EndRank != kNoRank && EndRank <= kLastWinner; }
};
SongRaceUtil& TheSongRace();

}  // namespace game
