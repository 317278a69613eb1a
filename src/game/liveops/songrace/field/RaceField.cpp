/*
 * Makes up the field of a race and keeps it between calls. Racers() is the way in: it draws lanes,
 * names, faces and crafts when a race counts as new, stars and ranks then and whenever the
 * player's stars have changed, and otherwise hands back the stored racers. The order of the steps
 * matters, since stars are dealt out over the racers that DrawIdentities has set up, and ranks are
 * sorted from those stars.
 */
#include "game/liveops/songrace/field/RaceField.h"

#include <numeric>

#include "engine/base/math/Random.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/helpers/CollectionExtension.h"

namespace game {
namespace {

engine::PerRun<RaceField> field;

std::vector<int> Shuffled(int from, int count) {
    std::vector<int> numbers(static_cast<std::size_t>(std::max(count, 0)));
    std::iota(numbers.begin(), numbers.end(), from);
    engine::TheRandom().Shuffle(numbers);
    return numbers;
}

// One for each rival; they repeat only when there are more rivals.
int Next(const std::vector<int>& shuffled, std::size_t rival) {
    // With three numbers, rival 3 gets the same one as rival 0 (3 % 3 = 0). An empty list gives 0,
    // as there is nothing to divide by.
    return shuffled.empty() ? 0 : shuffled[rival % shuffled.size()];
}

std::string AvatarId(int number) { return "avatar_" + std::to_string(number); }

}  // namespace

RaceField& TheRaceField() { return *field; }

void RaceField::NormalizeFakeCounts(int totalTracks, SongRaceFakeConfig& counts) {
    for (int* count : {&counts.FakeAhead, &counts.FakeNeutral, &counts.FakeBehind}) *count = std::max(*count, 0);
    // The player takes one lane, so the rivals must add up to totalTracks - 1. With 5 lanes and 2
    // ahead, 1 neutral, 3 behind, the excess is 6 - 4 = 2: the one neutral goes, then one from
    // behind, which leaves 2, 0 and 2.
    int excess = counts.FakeAhead + counts.FakeNeutral + counts.FakeBehind - std::max(totalTracks - 1, 0);
    if (excess < 0) counts.FakeNeutral -= excess;
    for (int* count : {&counts.FakeNeutral, &counts.FakeBehind, &counts.FakeAhead}) {
        const int fewer = std::clamp(excess, 0, *count);
        *count -= fewer;
        excess -= fewer;
    }
}

const std::vector<SongRaceRacer>& RaceField::Racers(const ISongRaceManager& race, int lanes, int crafts, int avatars) {
    const int stars = race.GetAccumulatedStars();
    const bool isNewRace =
        std::exchange(sectionId_, race.GetSongRaceSectionId()) != sectionId_ || std::ssize(racers_) != lanes;
    if (isNewRace) DrawIdentities(lanes, crafts, avatars);
    // The exchange stands first so that playerStars_ is brought up to date even when the race is
    // new.
    if (std::exchange(playerStars_, stars) == stars && !isNewRace) return racers_;
    SongRaceFakeConfig counts = race.GetFakeConfigBaseOnUserStar(stars);
    NormalizeFakeCounts(lanes, counts);
    DrawStars(stars, race.GetTotalStarsRequired(), counts);
    Rank(counts.UserRanking);
    return racers_;
}

// The player never flies at the edge, if there is a lane between others.
void RaceField::DrawIdentities(int lanes, int crafts, int avatars) {
    racers_.assign(static_cast<std::size_t>(lanes), {});
    if (racers_.empty()) return;
    const int own = lanes > 2 ? engine::TheRandom().Int(1, lanes - 1) : engine::TheRandom().Int(0, lanes);
    std::vector<int> others = Shuffled(0, lanes);
    std::erase(others, own);
    racers_[0].Lane = own;
    racers_[0].IsPlayer = true;

    const auto names = CollectionExtension::GetRandomList(SongRaceUtil::SongRaceFakeUserName, others.size());
    const std::vector<int> pictures = Shuffled(0, crafts);
    std::vector<int> faces = Shuffled(1, avatars);
    const std::string& face = PlayerDataService::Instance().GetPlayerData().avatarId;  // it may begin with its set
    // The prefix in AvatarId keeps the match exact: avatar_12 takes out face 12, but not face 2.
    std::erase_if(faces, [&face](int one) { return face.ends_with(AvatarId(one)); });
    for (std::size_t i = 0; i < others.size(); ++i) {
        SongRaceRacer& rival = racers_[i + 1];
        rival.Lane = others[i];
        rival.Name = i < names.size() ? std::string(names[i]) : "Racer " + std::to_string(i + 1);
        // Next gives 0 when no face is left, while faces count from 1.
        rival.Avatar = AvatarId(std::max(1, Next(faces, i)));
        rival.Craft = Next(pictures, i);
    }
}

void RaceField::DrawStars(int playerStars, int goal, const SongRaceFakeConfig& counts) {
    // Counts rivals only, so the player uses up no place in the groups: with 1 ahead and 2
    // neutral, rival 0 is ahead, 1 and 2 are neutral, and the rest are behind.
    int rival = 0;
    for (SongRaceRacer& racer : racers_) {
        if (racer.IsPlayer) racer.Stars = playerStars;
        else if (rival < counts.FakeAhead) racer.Stars = FakeUserStarRule::GetFakeAheadStar(playerStars, goal);
        else if (rival < counts.FakeAhead + counts.FakeNeutral)
            racer.Stars = FakeUserStarRule::GetNeutralStar(playerStars, goal);
        else racer.Stars = FakeUserStarRule::GetFakeBehindStar(playerStars);
        rival += racer.IsPlayer ? 0 : 1;
    }
}

// Rivals share the places that the player leaves; of equal ones the lane further left is ahead.
void RaceField::Rank(int playerRank) {
    std::vector<SongRaceRacer*> rivals;
    for (SongRaceRacer& racer : racers_) {
        if (racer.IsPlayer) racer.Rank = playerRank;
        else rivals.push_back(&racer);
    }
    std::ranges::sort(rivals, {}, [](const SongRaceRacer* rival) { return std::pair(-rival->Stars, rival->Lane); });
    int rank = 1;
    for (SongRaceRacer* rival : rivals) {
        // With the player in place 2, the rivals get 1, 3, 4 and so on.
        if (rank == playerRank) ++rank;
        rival->Rank = rank++;
    }
}

}  // namespace game
