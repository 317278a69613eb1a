#pragma once
#include "engine/base/OrderedMap.h"
#include "game/liveops/challenge/EventChallenge.h"
#include "game/player/records/PlayerSongModel.h"

namespace game {

// A song of a session, with the best that the player reached in that session.
struct SongChallengeSong : ISongModel {
    std::string Id;
    int StarRequirement = 0;  // stars of the whole session that open this song
    bool Unlocked = false;
    int score = 0, star = 0, crown = 0;

    int Score() const override { return score; }
    int Star() const override { return star; }
    int Crown() const override { return crown; }
    DESCRIBED(SongChallengeSong, Id, StarRequirement, Unlocked, (score, "Score"), (star, "Star"), (crown, "Crown"))
};

struct SongChallengeProgressData {
    engine::OrderedMap<std::string, SongChallengeSong> SongProgress;

    int GetTotalStars() const;
    DESCRIBED(SongChallengeProgressData, SongProgress)
};

struct SongChallengeSessionData {
    std::string SessionID;  // empty between two sessions
    std::vector<std::string> SongIds;
    SongChallengeProgressData ProgressData;

    void CreateSession();
    void ClearSession() { *this = {}; }
    SongChallengeSong SongOf(const std::string& id) const;  // all zero for one that it lacks
    DESCRIBED(SongChallengeSessionData, SessionID, SongIds, ProgressData)
};

struct SongChallengeData {
    EventTimeStatus Status = EventTimeStatus::NotStarted;
    std::string CacheLastPlayedSong;
    std::string StartDateString, EndDateString;
    SongChallengeSessionData SessionData;

    engine::DateTime StartDate() const;  // now, when it cannot be read
    engine::DateTime EndDate() const;
    void SetStartDate(engine::DateTime date) { StartDateString = date.ToText("o"); }
    void SetEndDate(engine::DateTime date) { EndDateString = date.ToText("o"); }
    DESCRIBED(SongChallengeData, Status, CacheLastPlayedSong, StartDateString, EndDateString, SessionData,
              (EndDate, Sets(&SongChallengeData::SetEndDate), "EndDate"),
              (StartDate, Sets(&SongChallengeData::SetStartDate), "StartDate"))
};

// Keeps the challenge's document in the preferences. One that is missing or unreadable begins anew.
class SongChallengeModel {
public:
    static constexpr std::string_view PLAYER_PREF_KEY = "song_challenge_data";

    SongChallengeModel() = default;
    void Load();
    void Save() const;

    SongChallengeData Data;
};

}  // namespace game
