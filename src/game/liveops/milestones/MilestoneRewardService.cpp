#include "game/liveops/milestones/MilestoneRewardService.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "engine/web/WebRequest.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/milestones/MilestoneRewardUIConfig.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"
#include "game/songs/SongTitle.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"

namespace game {

namespace {

constexpr double POLL_INTERVAL_SECONDS = 5;
constexpr float kServerPatience = 10;  // seconds; a slow phone has the time after six
constexpr int kSavedEvery = 5;         // seconds online

}  // namespace

// ---------------------------------------------------------------- the start
void MilestoneRewardService::Start() {
    messages_.Add(MessageBusType::OnSceneLoaded, [this](const Message& message) {
        if (message.data.Or(Scenes::IntroScene) == Scenes::MergeSceneUI_3) OnHomeVisit();
    });
    signals_.Add(
        _signalBus.Subscribe<MilestoneRewardSongStartedSignal>({this, &MilestoneRewardService::OnGameplaySongStarted}));
    StartAsync(life_.Token());
}

engine::Task<> MilestoneRewardService::StartAsync(engine::CancelToken token) {
    if (!_featureCatalog.HasValidCatalogConfig()) co_return;
    MilestoneRewardModel::SetNetworkTime(co_await ReachServers(token));

    const MilestoneRewardRemoteConfig& config = Singleton::FeatureConfig().MilestoneRewardConfig.Config();
    ladder_ = MilestoneRewardModel::LadderOf(config);
    if (ladder_.empty()) co_return;
    _config = config;
    _model.ProgressType = config.ProgressType;
    co_await WaitForThreshold(config.LadderStartThreshold, token);

    _model.InitializeMilestones(ladder_);
    _model.Load();
    if (_model.NeedsDailyReset()) _model.Reset();
    RefreshLadder();
    signals_.Add(_signalBus.Subscribe<MilestoneRewardClaimSignal>({this, &MilestoneRewardService::OnClaimRequested}));
    _isActivated = true;
    _signalBus.Fire(RegisterEventBannerSignal{EventName::MilestoneReward, 0});
    SetProgress(_model.CurrentProgress);
    co_await engine::NextFrame();
    FireStateChanged();
    if (firstVisit_) BeginProgress();
    RenewDaily(token);
}

// Both the lanterns' pictures and the time are needed. While their servers are out of reach, each visit of home asks
// again.
engine::Task<engine::DateTime> MilestoneRewardService::ReachServers(engine::CancelToken token) {
    for (;;) {
        const int visits = homeVisits_;
        if (co_await _featureCatalog.LoadCatalog(token)) {
            if (const auto now = co_await FetchNetworkTimeAsync(token)) co_return *now;
        }
        co_await engine::Until([this, visits] { return homeVisits_ > visits; });
    }
}

engine::Task<> MilestoneRewardService::RenewDaily(engine::CancelToken) {
    while (_isActivated) {
        co_await engine::Seconds(1);
        BeginDayWhenDue();
    }
}

// A new day brings new lanterns, once nothing of the old ones is in the player's hands.
void MilestoneRewardService::BeginDayWhenDue() {
    if (!_model.NeedsDailyReset() || (QuietScreen::IsThere() && !QuietScreen::IsQuiet())) return;
    _model.Reset();
    RefreshLadder();
    WithdrawWhenEmpty();
    FireStateChanged();
}

engine::Task<std::optional<engine::DateTime>> MilestoneRewardService::FetchNetworkTimeAsync(engine::CancelToken) {
    const auto request = engine::WebRequest::Head(engine::TheSettings().Text("events.time_server"));
    request->SetTimeout(kServerPatience);
    co_await request->Send();
    const auto date = request->Succeeded() ? engine::DateTime::Parse(request->Header("date")) : std::nullopt;
    if (!date) co_return std::nullopt;
    co_return date->ToUtc();
}

engine::Task<> MilestoneRewardService::WaitForThreshold(int songStarts, engine::CancelToken) {
    if (GlobalService::GetSongStartTotal(false) >= songStarts) co_return;
    while (GlobalService::GetSongStartTotal(false) < songStarts) co_await engine::Seconds(POLL_INTERVAL_SECONDS);
    openedAt_ = engine::TheClock().time;
}

void MilestoneRewardService::Dispose() {
    life_.Cancel();
    messages_.Clear();
    signals_.Dispose();
    if (std::exchange(_isActivated, false)) _signalBus.Fire(UnregisterEventBannerSignal{EventName::MilestoneReward});
}

// ---------------------------------------------------------------- progress
void MilestoneRewardService::OnHomeVisit() {
    ++homeVisits_;
    if (_isActivated) RefreshLadder();
    WithdrawWhenEmpty();
    if (firstVisit_) return;
    firstVisit_ = engine::TheClock().time;
    songStartsBefore_ = GlobalService::GetSongStartTotal(false);
    if (_isActivated) BeginProgress();
}

// The player has got the last song elsewhere.
void MilestoneRewardService::WithdrawWhenEmpty() {
    if (!_isActivated || !ladder_.empty()) return;
    _isActivated = false;
    _signalBus.Fire(UnregisterEventBannerSignal{EventName::MilestoneReward});
}

// What came after the first visit counts, also before the clock's server had answered; nothing from before the ladder
// opened does.
void MilestoneRewardService::BeginProgress() {
    if (std::exchange(_progressStarted, true)) return;
    const int songStarts = GlobalService::GetSongStartTotal(false);
    if (IsTime()) {
        _accumulatedTime = static_cast<float>(engine::TheClock().time - std::max(*firstVisit_, openedAt_));
        onlineTime_ = RunTimeProgressLoop(life_.Token());
    } else {
        const int counted = std::min(songStarts - songStartsBefore_, songStarts - _config->LadderStartThreshold);
        _baselineSongStart = songStarts - std::max(counted, 0);
        CheckSongProgress();
    }
    _signalBus.Fire(MilestoneRewardFirstStartSignal{songStarts});
    FireStateChanged();
}

void MilestoneRewardService::OnGameplaySongStarted(const MilestoneRewardSongStartedSignal&) { CheckSongProgress(); }

// A song counts for the day in which it begins.
void MilestoneRewardService::CheckSongProgress() {
    if (!_progressStarted || IsTime()) return;
    BeginDayWhenDue();
    const int songStarts = GlobalService::GetSongStartTotal(false);
    Count(songStarts - std::exchange(_baselineSongStart, songStarts));
}

engine::Task<> MilestoneRewardService::RunTimeProgressLoop(engine::CancelToken) {
    while (true) {
        if (_accumulatedTime >= 1 && !_model.NeedsDailyReset()) {  // or else they wait for the new day
            const float seconds = std::floor(_accumulatedTime);
            _accumulatedTime -= seconds;
            Count(static_cast<int>(seconds));
        }
        co_await engine::NextFrame();
        _accumulatedTime += engine::TheClock().delta;
    }
}

void MilestoneRewardService::Count(int more) {
    const int room = MilestoneRewardModel::GetMaxRequired(ladder_) - _model.CurrentProgress;
    if (more <= 0 || room <= 0) return;
    SetProgress(_model.CurrentProgress + std::min(more, room));
    FireStateChanged();
}

void MilestoneRewardService::RefreshLadder() {
    ladder_ = MilestoneRewardModel::LadderOf(*_config, _model.MilestoneStates);
}

void MilestoneRewardService::SetProgress(int progress) {
    RefreshLadder();
    _model.CurrentProgress = progress;
    const std::vector<int> lit = _model.UpdateMilestoneStates(ladder_, progress);
    for (const int id : lit) {
        _signalBus.Fire(MilestoneRewardUnlockSignal{std::to_string(_model.GetSessionId()), id + 1});
    }
    if (!IsTime() || !_progressStarted || !lit.empty() || progress % kSavedEvery == 0) _model.Save();
}

// Songs and seconds count from here on, on top of what is saved.
void MilestoneRewardService::ReloadSave() {
    songStartsBefore_ = _baselineSongStart = GlobalService::GetSongStartTotal(false);
    if (!_isActivated) return;  // StartAsync will read it
    _model.Load();
    if (_model.NeedsDailyReset()) _model.Reset();
    _accumulatedTime = 0;
    SetProgress(_model.CurrentProgress);
    FireStateChanged();
}

int MilestoneRewardService::GetTotalOnlineSeconds() const {
    return IsTime() ? std::min(_model.CurrentProgress, MilestoneRewardModel::GetMaxRequired(ladder_)) : 0;
}

void MilestoneRewardService::FireStateChanged() const {
    if (!_config) return;
    const MilestoneStateMap states = _model.StatesOf(ladder_);
    _signalBus.Fire(
        MilestoneRewardStateChangedSignal{_model.CurrentProgress, MilestoneRewardModel::GetMaxRequired(ladder_), states,
                                          MilestoneRewardModel::CalculateBannerState(states), _config->ProgressType,
                                          GetNextMilestoneRequired(), MilestoneRewardModel::GetNextResetTimeUtc()});
}

// ---------------------------------------------------------------- rewards
// The claim and all that it pays are written in one frame, so a game that is killed has both or neither.
void MilestoneRewardService::OnClaimRequested(const MilestoneRewardClaimSignal&) {
    RefreshLadder();
    MilestoneLadder batch;
    for (const auto& milestone : ladder_) {
        const auto state = _model.MilestoneStates.find(milestone.Milestone);
        if (state == _model.MilestoneStates.end() || state->second != MilestoneState::CanClaim) continue;
        state->second = MilestoneState::Claimed;
        batch.push_back(milestone);
    }
    if (batch.empty()) return;
    _model.Save();
    _milestoneSongIdMap.clear();
    GrantRewardBatch(batch);
    PlayerDataService::Instance().ForceSave(true);
    RefreshLadder();
    FireStateChanged();

    for (const auto& milestone : batch) {
        std::vector<std::string> kinds;
        for (const auto& reward : milestone.Rewards) {
            const std::string kind = reward.Type == MilestoneRewardType::Song ? "song" : "coin";
            if (std::ranges::count(kinds, kind) == 0) kinds.push_back(kind);
        }
        _signalBus.Fire(MilestoneRewardClaimedEventSignal{std::to_string(_model.GetSessionId()),
                                                          milestone.Milestone + 1,
                                                          kinds.empty() ? "coin" : engine::Join(kinds, ","),
                                                          engine::Join(_milestoneSongIdMap[milestone.Milestone], ",")});
    }
    _milestoneSongIdMap.clear();
}

void MilestoneRewardService::GrantRewardBatch(const MilestoneLadder& milestones) {
    std::vector<GlobalItemRewardPopupData> items;
    int coins = 0;
    for (const auto& milestone : milestones) {
        for (const auto& reward : milestone.Rewards) {
            if (reward.Type == MilestoneRewardType::Currency) {
                coins = engine::SaturatingAdd(coins, std::max(reward.Amount, 0));
                continue;
            }
            for (int i = 0; reward.Type == MilestoneRewardType::Song && i < reward.Amount; ++i) {
                const SongList next = RewardSongs::Givable(1);
                if (next.empty()) break;
                const SongPtr& song = next.front();
                SongUtilities::UnlockSong(*song, UNLOCK_METHOD::MILESTONE_REWARD, "", &_signalBus);
                _milestoneSongIdMap[milestone.Milestone].push_back(std::to_string(song->id));
                items.emplace_back(GlobalItemRewardPopupType::Song, TitleOf(*song), ArtistOf(*song),
                                   GlobalItemRewardPopupData::Icon(), 0, song->id);
            }
        }
    }
    if (coins > 0 && Singleton::FeatureConfig().CurrencyConfig.IsEnabled()) {
        GrantCurrencyReward(coins);
        items.emplace_back(GlobalItemRewardPopupType::SimpleItem, LocalizationData::Get("milestones.coins"), "",
                           _uiConfig ? _uiConfig->CurrencyRewardIcon() : nullptr, coins);
    }
    if (!items.empty()) _signalBus.Fire(GlobalItemRewardShowManyItemSignal{std::move(items), false});
}

void MilestoneRewardService::GrantCurrencyReward(int amount) const {
    _signalBus.Fire(ModifyCurrencySignal<CurrencyType>{
        CurrencyType::Coin, amount, {.ModifyReason = "milestone_reward", .AutoPlayEffects = true}});
}

}  // namespace game
