#pragma once
#include "game/liveops/songrace/SongRaceTables.h"

namespace game {

class ISongRaceManager;

struct SongRaceRacer {
    int Lane = 0;  // from the left
    int Stars = 0;
    bool IsPlayer = false;
    int Rank = 0;
    // --- set for rivals only
    std::string Name, Avatar;
    int Craft = 0;  // index of the craft's picture on the screen
};

// Who flies in a race: the player and made-up rivals, whose stars follow from the player's own, so that the rank is
// always the one that the table gives. It is kept for the run: within a race everybody keeps lane, name and craft, and
// between two songs their stars, too.
class RaceField {
public:
    // The player first. Draws new stars when the player's have changed, and all anew for another race.
    const std::vector<SongRaceRacer>& Racers(const ISongRaceManager& race, int lanes, int crafts, int avatars);

    // Fits the rivals to the lanes: too few are filled up with neutral ones, too many leave the neutral ones first.
    static void NormalizeFakeCounts(int totalTracks, SongRaceFakeConfig& counts);

private:
    void DrawIdentities(int lanes, int crafts, int avatars);
    void DrawStars(int playerStars, int goal, const SongRaceFakeConfig& counts);
    void Rank(int playerRank);

    std::vector<SongRaceRacer> racers_;
    int sectionId_ = -1, playerStars_ = -1;
};
RaceField& TheRaceField();

}  // namespace game
