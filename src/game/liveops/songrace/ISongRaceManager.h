#pragma once
#include "engine/base/DateTime.h"
#include "game/liveops/songrace/SongRaceTables.h"

namespace game {

class SignalBus;
class SongRaceService;

// What the rest of the game may ask of the song race. While the feature is off, its answers are "no" and 0.
class ISongRaceManager {
public:
    virtual ~ISongRaceManager() = default;
    virtual bool IsEnabled() const = 0;       // a race may be started
    virtual bool CanShowBanner() const = 0;   // there is a card for the song lists: an invitation, or that of a race
    virtual bool IsEventStarted() const = 0;  // a race runs
    virtual bool IsDuringEvent() const = 0;   // a race runs, or its prize waits

    virtual void TryLoadSongRace() = 0;  // goes on with a saved race, or shows how it ended
    virtual void LoadOrStartNewSongRace() = 0;
    virtual void AddStarsFromLastPlayedSong() = 0;  // each star of a play counts once, however often this is called
    virtual int GetAccumulatedStars() const = 0;
    virtual int GetTotalStarsRequired() const = 0;
    virtual engine::TimeSpan GetRemainingEventTime() const = 0;
    virtual engine::TimeSpan GetRemainingFreeRevive() const = 0;
    virtual bool IsFreeRevive() const = 0;  // a lost song goes on without a video

    virtual SongRaceFakeConfig GetFakeConfigBaseOnUserStar(int stars) const = 0;  // the player's rank, and the rivals
    virtual int GetPlayerRank(int stars) const = 0;
    virtual SongRaceRewardConfig GetRewardConfigByStar(int stars) const = 0;
    virtual void CheckRankUp() = 0;
    virtual void CheckSongRaceLooseWin() = 0;  // shows how the race ended, once home or the result is free for it
    virtual void RewardForCurrentRank() = 0;
    virtual int GetSongRaceSectionId() const = 0;
    virtual void SetEndFlowProcessing(bool processing) = 0;  // false: the end may be shown again
};

// Stands for the race while the feature is off.
class EmptySongRaceManager : public ISongRaceManager {
public:
    bool IsEnabled() const override { return false; }
    bool CanShowBanner() const override { return false; }
    bool IsEventStarted() const override { return false; }
    bool IsDuringEvent() const override { return false; }
    void TryLoadSongRace() override {}
    void LoadOrStartNewSongRace() override {}
    void AddStarsFromLastPlayedSong() override {}
    int GetAccumulatedStars() const override { return 0; }
    int GetTotalStarsRequired() const override { return 0; }
    engine::TimeSpan GetRemainingEventTime() const override { return {}; }
    engine::TimeSpan GetRemainingFreeRevive() const override { return {}; }
    bool IsFreeRevive() const override { return false; }
    SongRaceFakeConfig GetFakeConfigBaseOnUserStar(int) const override { return {}; }
    int GetPlayerRank(int) const override { return 0; }
    SongRaceRewardConfig GetRewardConfigByStar(int) const override { return {}; }
    void CheckRankUp() override {}
    void CheckSongRaceLooseWin() override {}
    void RewardForCurrentRank() override {}
    int GetSongRaceSectionId() const override { return 0; }
    void SetEndFlowProcessing(bool) override {}
};

// What the race's popups are opened with.
struct SongRacePopupData {
    static constexpr const char *kFromBanner = "banner_play", *kFromProgress = "progress_banner",
                                *kFromEnd = "end_flow", *kFromRanking = "ranking_popup";

    game::SongRaceService* SongRaceService = nullptr;
    ISongRaceManager* SongRaceManager = nullptr;
    game::SignalBus* SignalBus = nullptr;
    std::string OpenFrom;
    int PlayerRank = 0;  // 0: the popup finds it by itself
};

}  // namespace game
