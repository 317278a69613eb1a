#pragma once
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/screens/NavigateData.h"
#include "game/liveops/challenge/SongChallengeModel.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class Container;
struct SongChallengeConfig;
struct SongChallengeRewardMilestone;

// The challenge's screen was asked to open, whether or not a session runs.
struct SongChallengeUGUIOpenSignal {};

struct SongChallengeMissionData {
    int CurrentProgress = 0, FinalValue = 0;
    std::string DescriptionText;
    std::string PlayListNavigationID;  // a difficulty

    bool IsMet() const { return CurrentProgress >= FinalValue; }
};

enum class ChallengeSongState : int { NotOwned = 0, Playable = 1, StarLocked = 2 };

// The daily song challenge. A session opens every day at the same hour with songs that the player lacks, in groups;
// stars earned on them open the next group, and what is opened stays the player's. It follows the device's clock, so
// that it is right after a pause of any length.
class SongChallengeController : public IEventChallengeTimer, public IEventChallengeController {
public:
    static constexpr const char* kLocation = "song_challenge_main_menu";
    static SongChallengeController* In(Container* scope);  // null while the feature is off

    explicit SongChallengeController(SongChallengeModel& model) : model_(model) {}
    void Initialize();  // its schedule begins once the configuration is there and the tutorial is done
    void Dispose();
    bool Initialized = false;

    // --- schedule
    EventTimeStatus GetTimeStatus() const override { return model_.Data.Status; }
    engine::DateTime GetStartTime() const override;
    engine::DateTime GetEndTime() const override { return model_.Data.EndDate(); }
    engine::TimeSpan GetDuration() const override;
    engine::TimeSpan GetStartDuration() const override { return GetStartTime() - engine::DateTime::Now(); }
    EventChallengeCardState GetEventCardState() const override;
    bool IsUnlocked() const { return GetTimeStatus() == EventTimeStatus::InProgress; }
    void StartEvent() override;
    void EndEvent() override;
    void EventStatusCheck();  // starts and ends what is due

    // --- songs and stars
    SongList GetSongList();  // chosen when first asked for in a session; none between sessions
    SongList SongsInTurn();  // as they want to be played: "Play next" starts the first one, if it can be played
    SongChallengeSong SessionSong(const std::string& id) const { return Session().SongOf(id); }
    ChallengeSongState GetSongButtonState(const ConfigSongDataItem& song) const;
    int GetPlayerCurrentStar() const { return Session().ProgressData.GetTotalStars(); }
    int PreviousStarCount() const { return previousStars_; }  // before the last result
    static std::vector<int> GetPlayerMileStoneMarkValues();   // ascending
    void ProcessMilestone();                                  // grants the songs whose stars are reached
    // Each round of a play is recorded; what is new is measured against the record from before its first.
    SongResultProcessedData RecordResult(const SongResultContext& result, bool isFirstRound = true);
    const std::string& GetLastPlayedSong() const { return model_.Data.CacheLastPlayedSong; }

    // --- missions
    static std::vector<SongChallengeMissionData> GetMissions();  // the open ones first
    static bool IsMissionLocked();
    void SetUpNavigateData(NavigateData data);  // where home goes when it is next loaded

private:
    static const SongChallengeConfig& Config();
    static void UnlockSong(const std::string& id);
    static engine::DateTime TodaysStart();
    static bool IsSongUnderWay();
    void MendDates();  // after a wrong calendar
    SongChallengeSessionData& Session() const { return model_.Data.SessionData; }
    engine::Task<> RunSchedule(engine::CancelToken token);
    void ChooseSongs();
    SongList PickSongs(const SongChallengeRewardMilestone& milestone) const;
    std::string SessionIdOf(const std::string& songId);
    void ListenToHome();

    SongChallengeModel& model_;
    int previousStars_ = 0, previousScore_ = -1;
    std::optional<NavigateData> wayBack_;
    MessageSubscriptions messages_;
    engine::CancelSource life_;
};

}  // namespace game
