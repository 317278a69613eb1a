// Sessions and the calendar, and the ways to the lake. Songs and rewards are in LavaQuestSongs.cpp.
#include "game/liveops/lavaquest/LavaQuestService.h"

#include "engine/base/PerRun.h"
#include "engine/time/UntilSteady.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/songrace/SongRaceManager.h"
#include "game/player/GlobalService.h"
#include "game/ui/transitions/ITransitionManager.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using engine::DateTime;
using engine::TimeSpan;

constexpr int kSongsToWarmUp = 2;
constexpr double kWatchSeconds = 2;
constexpr double kCloudsShut = 0.5;   // after the transition has begun
constexpr double kPatience = 10;      // with a result that has much to tell
constexpr double kCalm = 1;           // before the offer
constexpr int kAfterAllOthers = -30;  // what else a result brings has a higher priority

const Feature<LavaQuestConfig>& Flag() { return Singleton::FeatureConfig().LavaQuestConfig; }

// Hours come from remote settings, and dates end with the year 9999.
TimeSpan Sensible(float hours) {
    return TimeSpan::FromHours(std::clamp(std::isfinite(hours) ? hours : 0, 0.0f, 24000.0f));
}
TimeSpan Rest() { return Sensible(Flag().Config().CooldownHours); }

bool IsSet(DateTime date) { return date.ticks != 0; }

// One that ended while the game was closed keeps its state: only LastEndTime tells.
bool IsUnderWay(const LavaQuestModel& quest) {
    return quest.State == LavaQuestState::InProgress && quest.EndTime != quest.LastEndTime;
}

}  // namespace

LavaQuestService::LavaQuestService(SignalBus& signalBus, Container& resolver, HandleFeatureCatalog& featureCatalog,
                                   ITransitionManager* transitionManager)
    : _signalBus(signalBus),
      _resolver(resolver),
      _featureCatalog(featureCatalog),
      _transitionManager(transitionManager) {}

engine::Task<> LavaQuestService::StartAsync(engine::CancelToken token) {
    co_await engine::Until(
        [] { return ConfigManager::Instance().configSongData() && FeatureRemoteConfig::IsCompleted(); });
    if (!Flag().IsEnabled()) co_return;
    if (const auto saved = GenericSaveLoad::LoadSavedObject<LavaQuestModel>(DATA_KEY)) _model = *saved;
    if (_model.CountSongStart >= kSongsToWarmUp) co_await EnsureLavaQuestAddressablesWarmupAsync();
    if (EventUnlocked()) AddPrefabProviderAsync(token);
    _messages.Add(MessageBusType::OnSceneLoaded, {this, &LavaQuestService::OnChangeScene});
    _signals.Add(_signalBus.Subscribe<EventSongResultSignal>(
        [this](const auto& signal) { OnEventSongResultProcessed(signal); }));
    _signals.Add(
        _signalBus.Subscribe<SongResultCardOnAnimationComplete>([this](const auto&) { _isResultTold = true; }));
    _isInitialized = true;
    static const engine::PerRun<bool> isRunKnown;  // the small games end this service, not the run
    if (!std::exchange(*isRunKnown, true) && !_model.HasEnteredScreenThisSession) _model.HasShownPopup = false;
    LoadSongMetadata();
    _analytic.InitAnalytic(token);
    CatchUp();
    WatchCalendarAsync(token);
}

void LavaQuestService::Dispose() {
    if (_isInitialized) Save();
    _messages.Clear();
    _signals.Dispose();
    _disposeCts.Cancel();
}

void LavaQuestService::Save() const { GenericSaveLoad::SaveObjectToFile(_model, DATA_KEY); }

// ---------------------------------------------------------------- settings
int LavaQuestService::TotalMilestones() const {
    const int wanted = _model.TotalMilestones > 0 ? _model.TotalMilestones : Flag().Config().TotalMilestones;
    return wanted < 1 ? 5 : std::min(wanted, kMostMilestones);
}
int LavaQuestService::InitialMilestone() const {
    return std::clamp(Flag().Config().InitialMilestone, 0, TotalMilestones() - 1);
}

// Nobody is promised coins while the game has no currency, nor more songs than are locked. The last drum has the grand
// prize and no other.
LavaQuestConfig LavaQuestService::Config() const {
    LavaQuestConfig config = Flag().Config();
    if (_model.TotalMilestones > 0) {
        config.MilestoneRewards = _model.MilestoneRewards;
        config.GrandReward = _model.GrandReward;
    }
    config.TotalMilestones = TotalMilestones();
    config.InitialMilestone = InitialMilestone();
    const bool hasCoins = Singleton::FeatureConfig().CurrencyConfig.IsEnabled();
    const bool hasCatalogue = ConfigManager::Instance().configSongData() != nullptr;
    const auto keepPayable = [&](std::vector<LavaQuestRewardData>& rewards) {
        for (LavaQuestRewardData& reward : rewards) {
            const bool isSong = reward.RewardType == LavaQuestRewardType::Song;
            if (isSong && hasCatalogue) reward.Amount = static_cast<int>(SongsToGive(reward.Amount).size());
        }
        std::erase_if(rewards, [&](const LavaQuestRewardData& reward) {
            return reward.Amount < 1 || (reward.RewardType == LavaQuestRewardType::Coin && !hasCoins);
        });
    };
    for (LavaQuestMilestoneRewardData& milestone : config.MilestoneRewards) keepPayable(milestone.Rewards);
    keepPayable(config.GrandReward.Rewards);
    std::erase_if(config.MilestoneRewards, [&](const LavaQuestMilestoneRewardData& milestone) {
        const bool isOnTheWay = milestone.MilestoneIndex > 0 && milestone.MilestoneIndex < config.TotalMilestones;
        return !isOnTheWay || milestone.Rewards.empty();
    });
    return config;
}

// ---------------------------------------------------------------- the calendar
bool LavaQuestService::IsRunning() const {
    return IsUnderWay(_model) && IsSet(_model.EndTime) && DateTime::UtcNow() < _model.EndTime;
}

DateTime LavaQuestService::CooldownEnd() const {
    return IsSet(_model.LastEndTime) ? _model.LastEndTime + Rest() : DateTime();
}

bool LavaQuestService::IsCooldownActive() const {
    const bool isOver = _model.State != LavaQuestState::WaitingForScreenEntry && !IsRunning();
    return isOver && DateTime::UtcNow() < CooldownEnd();
}

int LavaQuestService::GetTimeRemainingSec() const {
    if (!IsSet(_model.EndTime)) return 0;
    return static_cast<int>(std::max((_model.EndTime - DateTime::UtcNow()).TotalSeconds(), 0.0));
}

// Follows the phone's calendar, also when somebody has set it back or right again. For a quest that has begun, which
// keeps the length it began with.
EventPhase LavaQuestService::Renew() {
    const bool hasEnded = !IsUnderWay(_model);
    const TimeSpan length = _model.EndTime - _model.JoinTime;
    DateTime end = hasEnded ? DateTime() : _model.EndTime, restEnd = hasEnded ? CooldownEnd() : DateTime();
    const EventPhase phase = EventSession(end, restEnd, {.runs = length, .rests = Rest()}).Renew(DateTime::UtcNow());
    if (phase == EventPhase::Running && end != _model.EndTime) {
        _model.EndTime = end;
        _model.JoinTime = end - length;
        Save();
    }
    if (phase == EventPhase::Resting && hasEnded) _model.LastEndTime = restEnd - Rest();
    return phase;
}

void LavaQuestService::CatchUp() {
    if (!IsUnderWay(_model)) return;
    // Earlier versions, whose quests have no prizes of their own, mended only the end of a quest when the calendar was
    // set back. Its beginning may lie in the future.
    if (_model.TotalMilestones < 1)
        _model.JoinTime = std::min(_model.JoinTime, _model.EndTime - Sensible(Flag().Config().EventDurationHours));
    if (Renew() == EventPhase::Running) return;
    PayForMilestone();
    _model.LastEndTime = _model.EndTime;
    Save();
}

engine::Task<> LavaQuestService::WatchCalendarAsync(engine::CancelToken) {
    for (;;) {
        const bool hasBegun = _model.State == LavaQuestState::InProgress || _model.State == LavaQuestState::Cooldown;
        if (hasBegun) {
            const bool wasRunning = IsUnderWay(_model);
            const EventPhase phase = Renew();
            if (wasRunning && phase != EventPhase::Running) EndEvent(false);
            else if (!wasRunning && phase == EventPhase::Ready) StartEvent();
        }
        co_await engine::Seconds(kWatchSeconds);
    }
}

void LavaQuestService::OnScreenFirstEntered() {
    if (_model.HasEnteredScreenThisSession) return;
    _model.HasEnteredScreenThisSession = true;
    _model.JoinTime = DateTime::UtcNow();
    _model.EndTime = _model.JoinTime + Sensible(Flag().Config().EventDurationHours);
    _model.TotalMilestones = TotalMilestones();
    _model.MilestoneRewards = Flag().Config().MilestoneRewards;
    _model.GrandReward = Flag().Config().GrandReward;
    _model.CurrentMilestone = _model.BeforeMilestone = std::min(_model.CurrentMilestone, _model.TotalMilestones - 1);
    _model.State = LavaQuestState::InProgress;
    Save();
}

void LavaQuestService::StartEvent() {
    if (!CanJoinEvent()) return;
    ResetEventInternal();
    OnEventStart();
}

void LavaQuestService::ResetEventInternal() {
    _model.EndTime = _model.JoinTime = {};
    _model.TotalMilestones = 0;
    _model.IsCheckingMilestone = _model.IsCheckingMilestoneBanner = true;
    _model.CurrentMilestone = _model.BeforeMilestone = InitialMilestone();
    _model.HasCreatedUserData = _model.IsComplete = _model.HasEnteredScreenThisSession = _model.IsFail = false;
    _model.State = LavaQuestState::WaitingForScreenEntry;
    ++_model.SessionId;
    _settled.reset();
    _model.SongList.clear();
    LoadSongList();
    CreateUserData();
    Save();
}

// A song that was won before the end is paid, even if nobody has seen the leap yet.
void LavaQuestService::EndEvent(bool isComplete) {
    if (_model.State == LavaQuestState::Cooldown) return;
    _settled = PayForMilestone();
    isComplete = isComplete || (_settled && _model.CurrentMilestone >= TotalMilestones());
    const DateTime now = DateTime::UtcNow();
    _model.EndTime = std::min(_model.EndTime, now);
    const int minutes = IsSet(_model.JoinTime) ? static_cast<int>((now - _model.JoinTime).TotalMinutes()) : 0;
    _analytic.LogFinish(_model.SessionId, _model.CurrentMilestone, minutes, isComplete ? "complete" : "timeout");
    _model.LastEndTime = _model.EndTime;
    _model.State = LavaQuestState::Cooldown;
    if (isComplete) _model.IsComplete = true;
    Save();
    if (!IsCooldownActive()) StartEvent();
    OnEventEnd(isComplete);
}

void LavaQuestService::Reset() {
    _model.CurrentMilestone = _model.BeforeMilestone = 0;
    _model.IsFail = _model.IsComplete = _model.HasCreatedUserData = false;
    _model.IsCheckingMilestone = _model.IsCheckingMilestoneBanner = true;
    CreateUserData();
    LoadSongList();
    Save();
}

void LavaQuestService::Revive() {
    _model.IsFail = false;
    _model.IsCheckingMilestone = true;
    Save();
}
void LavaQuestService::UpdateBannerMilestone() {
    _model.IsCheckingMilestoneBanner = true;
    Save();
}
void LavaQuestService::DoneTutorial() {
    _model.IsFirstTimePlayer = false;
    Save();
}
void LavaQuestService::ShowPopupComplete() {
    _model.HasShownPopup = true;
    Save();
}
void LavaQuestService::SaveUserDatas(std::vector<LavaQuestUserData> userDatas) {
    _model.UserDatas = std::move(userDatas);
    Save();
}

void LavaQuestService::ChangeModel(engine::FunctionRef<void(LavaQuestModel&)> change) {
    change(_model);
    Save();
}

// ---------------------------------------------------------------- where the player is
bool LavaQuestService::EventUnlocked() const {
    const int needed = Flag().Config().SongsToUnlockEvent;
    return _model.CountSongStart >= needed && GlobalService::CountSongStart() >= needed;
}

void LavaQuestService::OnChangeScene(const Message& message) {
    const Scenes scene = message.data.Or(Scenes::IntroScene);
    if (scene == Scenes::IntroScene || !Flag().IsEnabled()) return;
    if (_model.CountSongStart >= kSongsToWarmUp && !IsContentThere()) {
        EnsureLavaQuestAddressablesWarmupAsync();
        if (_model.State == LavaQuestState::None) ResetEventInternal();
    }
    if (SceneManager::Instance().BeforeScene == Scenes::GamePlay) {
        ++_model.CountSongStart;
        Save();
    }
    const bool isResult = scene == Scenes::ResultUI;
    if ((scene != Scenes::MergeSceneUI_3 && !isResult) || !EventUnlocked()) return;
    _currentLocation = isResult ? "result" : "home";
    AddPrefabProviderAsync(_disposeCts.Token());
    _isResultTold = false;
    if (isResult && Flag().Config().EnablePopup) ShowPopup();
}

engine::Task<> LavaQuestService::AddPrefabProviderAsync(engine::CancelToken) {
    co_await EnsureLavaQuestAddressablesWarmupAsync();
    if (!IsContentThere()) co_return;
    // OnChangeScene makes the first quest once the third song loads. SongsToUnlockEvent may be lower, and the game may
    // have been left before that song.
    if (_model.State == LavaQuestState::None) ResetEventInternal();
    _signalBus.Fire(RegisterEventBannerSignal{EventName::LavaQuest, Flag().Config().BannerOrder});
    _signalBus.Fire(RegisterEventProgressBarSignal{EventName::LavaQuest});
    _signalBus.Fire(RegisterEventRevivePopupSignal{EventName::LavaQuest});
}

// Offers the quest to players who have not been on the lake yet: after all that a result has to show, and never between
// a tap on a song and the song.
engine::Task<> LavaQuestService::ShowLavaQuestPopupAsync(engine::CancelToken) {
    if (_model.HasShownPopup || _model.HasEnteredScreenThisSession) co_return;
    const Scenes scene = SceneManager::CurrentScene();
    if (SceneManager::Instance().BeforeScene != Scenes::SplashScreen) co_await engine::Seconds(1);
    const double end = engine::TheClock().time + kPatience;
    const auto isFree = [&] {
        const bool isTold = scene != Scenes::ResultUI || _isResultTold || engine::TheClock().time > end;
        const SongRaceManager* race = SongRaceManager::Instance();
        return _isInitialized && isTold && QuietScreen::IsQuiet() && !(race && race->HasNews()) &&
               !InterstitialBreakHandler::Instance().isShow;
    };
    const auto isGone = [scene] { return SceneManager::CurrentScene() != scene; };
    co_await engine::UntilSteady(kCalm, [&] { return isGone() || isFree(); });
    if (isGone() || !IsContentThere()) co_return;
    SV_Root::Instance().LoadPopup(PopupID::LavaQuestPopup, AsPopupData(), true, kAfterAllOthers);
}

engine::Task<> LavaQuestService::Cover() const {
    if (_transitionManager) _transitionManager->PlayTransitionAsync(TransitionID::LavaQuest);
    co_await engine::UnscaledSeconds(kCloudsShut);
    SV_Root::Instance().CloseAllPopup();  // also what the back key has opened behind the clouds
}

engine::Task<> LavaQuestService::OpenLavaQuestSceneAsync(engine::CancelToken) {
    AudioEffectManager::Instance().StopBG(false);
    co_await Cover();
    SceneManager::OpenScene(Scenes::LavaQuest, {}, false, true);
}

engine::Task<> LavaQuestService::CloseLavaQuestSceneAsync(engine::CancelToken) {
    co_await Cover();
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

engine::Task<> LavaQuestService::ReloadLavaQuestSceneAsync(engine::CancelToken) {
    AudioEffectManager::Instance().StopBG(false);
    co_await Cover();
    if (SSSceneManager* stack = SSSceneManager::Instance()) {
        stack->DestroyCurrentStack();
        stack->DestroyInactiveScenes({engine::KeyToText(Scenes::LavaQuest)});
    }
    SceneManager::OpenScene(Scenes::LavaQuest, {}, false, true);
}

}  // namespace game
