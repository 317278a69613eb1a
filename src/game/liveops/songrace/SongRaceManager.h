#pragma once
#include "engine/time/CancelToken.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"

namespace game {

class ISongRaceModel;
class SongRaceCatalogController;

// The race's face for the rest of the game. It also shows how a race ended: once, and only over a free home screen or
// result, wherever the player was when the time ran out.
class SongRaceManager : public ISongRaceManager {
public:
    static SongRaceManager* Instance();  // null while the feature is off

    SongRaceManager(SongRaceService& service, ISongRaceModel& model, SongRaceCatalogController& catalog,
                    SignalBus& signalBus);
    ~SongRaceManager() override;
    void Dispose();

    bool IsEnabled() const override;
    bool CanShowBanner() const override { return IsEnabled() || IsDuringEvent(); }
    bool IsEventStarted() const override;
    bool IsDuringEvent() const override;
    static bool CheckSongStart();            // the player has started enough songs
    static void TestReward(int stars = 10);  // for developers: as if a song had brought so many
    bool HasNews() const;                    // stars still fly, or an end waits to be shown

    void TryLoadSongRace() override;
    void LoadOrStartNewSongRace() override;
    void AddStarsFromLastPlayedSong() override;
    int GetAccumulatedStars() const override;
    int GetTotalStarsRequired() const override;
    engine::TimeSpan GetRemainingEventTime() const override;
    engine::TimeSpan GetRemainingFreeRevive() const override;
    bool IsFreeRevive() const override { return GetRemainingFreeRevive() > engine::TimeSpan(); }

    SongRaceFakeConfig GetFakeConfigBaseOnUserStar(int stars) const override;
    int GetPlayerRank(int stars) const override { return GetFakeConfigBaseOnUserStar(stars).UserRanking; }
    SongRaceRewardConfig GetRewardConfigByStar(int stars) const override;
    void CheckRankUp() override;
    void CheckSongRaceLooseWin() override;
    void RewardForCurrentRank() override;
    int GetSongRaceSectionId() const override;
    void SetEndFlowProcessing(bool processing) override { isEndFlowProcessing_ = processing; }

private:
    static bool IsOn();  // the feature may be switched off during a race
    engine::Task<> ShowEnd(engine::CancelToken token);
    engine::Task<> CheckAfterResume(engine::CancelToken token);
    bool IsPlaceForEnd() const;

    SongRaceService& service_;
    ISongRaceModel& model_;
    SongRaceCatalogController& catalog_;
    SignalBus& signalBus_;
    SongRaceAnalytics analytics_;
    SubscriptionBag signals_;
    engine::Object self_;  // handlers bound to it are removed with this object
    engine::CancelSource life_;
    bool isEndFlowProcessing_ = false;
    bool isResultShown_ = false;  // its card has counted everything
};

}  // namespace game
