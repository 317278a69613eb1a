#pragma once
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/content/FeatureCatalogs.h"
#include "game/liveops/milestones/MilestoneRewardSignals.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class MilestoneRewardUIConfig;
class SignalBus;
struct MilestoneRewardSongStartedSignal;

// Runs the daily ladder of rewards: counts songs started, or minutes online, and pays what the player claims. It needs
// its pictures and a web server's time, and asks for them with each visit of home until it has both.
class MilestoneRewardService : public IStartable {
public:
    MilestoneRewardService(SignalBus& signalBus, MilestoneRewardModel& model, MilestoneRewardUIConfig* uiConfig,
                           HandleFeatureCatalog featureCatalog)
        : _signalBus(signalBus), _model(model), _uiConfig(uiConfig), _featureCatalog(std::move(featureCatalog)) {}

    void Start() override;
    engine::Task<> StartAsync(engine::CancelToken token);
    void Dispose();

    static engine::DateTime CurrentNetworkTime() { return MilestoneRewardModel::CurrentNetworkTime(); }
    int GetTotalOnlineSeconds() const;
    int GetNextMilestoneRequired() const { return _config ? _model.GetNextMilestoneRequired(ladder_) : 0; }
    void FireStateChanged() const;
    void ReloadSave();  // an account's has taken the place of the device's, with its count of started songs

private:
    engine::Task<engine::DateTime> ReachServers(engine::CancelToken token);
    static engine::Task<std::optional<engine::DateTime>> FetchNetworkTimeAsync(engine::CancelToken token);
    engine::Task<> WaitForThreshold(int songStarts, engine::CancelToken token);
    engine::Task<> RunTimeProgressLoop(engine::CancelToken token);
    engine::Task<> RenewDaily(engine::CancelToken);
    void BeginDayWhenDue();
    void OnHomeVisit();  // from the first one on progress counts
    void WithdrawWhenEmpty();
    void BeginProgress();
    void OnGameplaySongStarted(const MilestoneRewardSongStartedSignal&);
    void CheckSongProgress();
    void Count(int more);  // songs or seconds, up to the ladder's top
    void SetProgress(int progress);
    bool IsTime() const { return _config && _config->ProgressType == MilestoneRewardProgressType::Time; }
    void RefreshLadder();  // what it can pay changes with the player's songs

    void OnClaimRequested(const MilestoneRewardClaimSignal&);
    void GrantRewardBatch(const MilestoneLadder& milestones);
    void GrantCurrencyReward(int amount) const;

    SignalBus& _signalBus;
    MilestoneRewardModel& _model;
    MilestoneRewardUIConfig* _uiConfig;
    HandleFeatureCatalog _featureCatalog;
    std::optional<MilestoneRewardRemoteConfig> _config;
    MilestoneLadder ladder_;
    engine::CancelSource life_;
    SubscriptionBag signals_;
    std::map<int, std::vector<std::string>> _milestoneSongIdMap;  // songs that the current claim has opened
    int _baselineSongStart = 0;  // started songs that have been counted, or never will be
    float _accumulatedTime = 0;  // seconds that have not been counted yet
    bool _isActivated = false, _progressStarted = false;

    int homeVisits_ = 0;
    std::optional<double> firstVisit_;  // when home was there for the first time in this run
    double openedAt_ = 0;               // when the ladder opened, if this run has seen it
    int songStartsBefore_ = 0;          // the count of started songs at that visit
    engine::Task<> onlineTime_;
    MessageSubscriptions messages_;
};

}  // namespace game
