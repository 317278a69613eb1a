/*
 * Keeps the star race going from its start to the end of the rest that follows. Initialize hands
 * the built-in tables to the model and then fetches newer ones, while scene messages and signals
 * drive what home and the result show. A new race and a resumed one both pass through BeginRace,
 * which raises isEventStarted_ and starts a timer loop; that loop or another caller ends the race
 * through StopSongRace. The model holds the saved record and the remaining times, so the loops
 * here ask it again at each step. SetManager has to come before EnterRace, which uses the manager
 * unchecked.
 */
#include "game/liveops/songrace/SongRaceService.h"

#include "engine/base/text/Format.h"
#include "engine/files/Resources.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/SongEventHooks.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/FileUtilities.h"
#include "game/assets/sources/FileLoader.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/home/MergeSceneUI_3.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/Container.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceModel.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/liveops/songrace/screens/SongRaceReviveCountDown.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultSceneController.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using engine::DateTime, engine::TimeSpan;

namespace {

constexpr const char* kPlayType = "SongRace";

// The last parameter is there for its type alone: it lets the templates below pick the right
// reader with an empty List().
std::optional<SongRaceFakeConfigList> ReadTable(std::string_view tsv, std::string& fault,
                                                const SongRaceFakeConfigList&) {
    return ReadFakeRaceTable(tsv, fault);
}
std::optional<SongRaceRewardConfigList> ReadTable(std::string_view tsv, std::string& fault,
                                                  const SongRaceRewardConfigList&) {
    return ReadRaceRewardTable(tsv, fault);
}

template <class List>
std::optional<List> ReadBuiltIn(const std::string& name) {
    const auto tsv = engine::TheResources().Read("config/" + name, ".txt");
    // This text survives when the resource is absent; once there is a text to read, ReadTable
    // replaces it with its own finding.
    std::string fault = "it is missing";
    auto table = tsv ? ReadTable(*tsv, fault, List()) : std::nullopt;
    if (table) LogV2::Log("[Song-race] Loaded local " + name + ": " + *tsv);
    else LogV2::LogError("[Song-race] " + name + ": " + fault);
    return table;
}

bool IsHomeOrResult(Scenes scene) { return scene == Scenes::MergeSceneUI_3 || scene == Scenes::ResultUI; }

// Where the countdown stands: among the tools of home's top bar, and over the result's card.
engine::Entity* PlaceOfCountDown(Scenes scene) {
    // Takes whatever is not home for the result, so callers must rule out other scenes first. Null
    // means that the screen, or the part of it that would hold the countdown, is not there.
    if (scene == Scenes::MergeSceneUI_3) {
        const auto* home = engine::TheWorld().FindAny<MergeSceneUI_3>();
        return home && home->TopUIRoot() ? &home->TopUIRoot()->Owner() : nullptr;
    }
    const ResultSceneController* result = ResultSceneController::Instance();
    return result && result->headerCanvas ? &result->headerCanvas->Owner() : nullptr;
}

}  // namespace

SongRaceService::SongRaceService(ISongRaceModel& model, SignalBus& signalBus, Container& scope)
    : model_(model), signalBus_(signalBus), scope_(scope) {}

const SongRaceConfig& SongRaceService::Config() { return Singleton::FeatureConfig().SongRace.Config(); }
SongRaceRewardConfig SongRaceService::GetRewardConfigByRank(int rank) const {
    return RewardOfRank(model_.RewardConfigs(), rank);
}

// Until this has run, OnSceneLoaded returns early and BeginRace leaves OldRank alone. The
// analytics object is made anew because it takes the manager in its constructor.
void SongRaceService::SetManager(ISongRaceManager& manager) {
    manager_ = &manager;
    model_.SetManager(&manager);
    analytics_ = SongRaceAnalytics(&manager);
}

// ---------------------------------------------------------------- the start
void SongRaceService::Initialize(engine::Ref<SongRaceReviveCountDown> countDownTemplate) {
    countDownTemplate_ = countDownTemplate;
    model_.SetSignalBus(signalBus_);
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &SongRaceService::OnSceneLoaded});
    messages_.Add(MessageBusType::LoadToGameplay, [this](const Message&) { analytics_.UpdateUserProperty(); });
    signals_
        .Add(signalBus_.Subscribe<ResultNextSongSignal>(
            [this](const ResultNextSongSignal& signal) { resultNextSong_ = signal.NextSong; }))
        .Add(signalBus_.Subscribe<SongRaceReceiveRewardEvent>([this](const auto&) {
            analytics_.UpdateUserProperty();
            // A prize may have brought free revives, so home or the result gets its countdown at
            // once. During play nothing is placed; the next load of home or the result tries
            // again.
            if (!GlobalService::Instance().isGamePlay) ShowReviveCountDown(SceneManager::CurrentScene(), life_.Token());
        }));
    // Without both built-in tables nothing below starts: isInitialized_ stays false, and
    // RegisterBanner keeps waiting for it.
    if (!LoadBuiltInTables()) return;
    const SongRaceConfig& config = Config();
    tables_ = engine::WhenAll(
        Download<SongRaceFakeConfigList>(config.FakeRacerConfigUrl, "fake_race_config.txt", "fake race", life_.Token()),
        Download<SongRaceRewardConfigList>(config.RewardConfigUrl, "song_race_reward_config.txt", "reward",
                                           life_.Token()));
    WaitForPlayer(life_.Token());
    WatchRest(life_.Token());
}

bool SongRaceService::LoadBuiltInTables() {
    auto rivals = ReadBuiltIn<SongRaceFakeConfigList>("FakeSongRaceConfig");
    auto rewards = ReadBuiltIn<SongRaceRewardConfigList>("SongRaceRewardConfig");
    // Both tables are read before either is handed over, so one bad table never leaves the model
    // with half a pair.
    if (!rivals || !rewards) return false;
    Take(std::move(*rivals));
    Take(std::move(*rewards));
    return true;
}

void SongRaceService::Take(SongRaceFakeConfigList table) { model_.SetFakeRaceConfigs(std::move(table)); }
void SongRaceService::Take(SongRaceRewardConfigList table) { model_.SetRewardConfigs(std::move(table)); }

// Newer tables take the place of the built-in ones; the last good copy does while the server cannot be reached.
template <class List>
engine::Task<> SongRaceService::Download(std::string url, std::string file, std::string name,
                                         engine::CancelToken token) {
    // Without a web address the saved copy is not tried either, and the built-in table stays in
    // use.
    if (!IsWebAddress(url)) co_return;
    const std::string copy = FileUtilities::GetWritablePath(file);
    // Parses the whole content just to judge it, and passes the reader's finding on as the reason
    // for the refusal.
    const auto check = [](std::string_view content, std::size_t) -> FileLoader::Verdict {
        std::string fault;
        if (ReadTable(content, fault, List())) return {};
        return LoadFault{.reason = fault};
    };
    const FileLoader::Outcome loaded =
        co_await FileLoader::Create().AddUrlSource(url, true, copy).AddFileSource(copy).WithCheck(check).Load(token);
    if (!loaded.source) {
        co_return LogV2::LogError(engine::Format("[Song-race] Failed to load {0} config: {1}", name,
                                                 loaded.faults.empty() ? "" : loaded.faults.front().reason));
    }
    std::string fault;
    LogV2::Log("[Song-race] " + name + " config: " + loaded.bytes);
    // Reads the bytes a second time, as the check threw its table away. Dereferencing without a
    // test relies on that check having accepted these same bytes.
    Take(*ReadTable(loaded.bytes, fault, List()));
}

engine::Task<> SongRaceService::WaitForPlayer(engine::CancelToken) {
    // The user property is sent once the player's data can be read, and the same moment releases
    // the banners that wait in RegisterBanner.
    co_await engine::Until(
        [] { return PlayerDataService::IsInstanceValid() && PlayerDataService::Instance().IsInit(); });
    isInitialized_ = true;
    analytics_.UpdateUserProperty();
}

void SongRaceService::Dispose() {
    LogV2::Log("[Song-race] Disposing core service...");
    // Both sources are cancelled first, since the loops and downloads started with their tokens
    // use this object. The model is not told that the race ended, so a saved race can go on later.
    life_.Cancel();
    timer_.Cancel();
    messages_.Clear();
    signals_.Dispose();
    AnalyticsHelper::SongPlayType().RemoveSongPlayTypeOverrideChecker(kPlayType, 0);  // it calls this service
}

// ---------------------------------------------------------------- the race
bool SongRaceService::IsInCoolDown() const { return model_.GetRemainingCoolDownTime(DateTime::UtcNow()) > TimeSpan(); }

void SongRaceService::EnterRace() {
    // The manager decides between loading and starting; the flag tested next is raised by
    // BeginRace, whichever way it was reached.
    manager_->LoadOrStartNewSongRace();
    if (!isEventStarted_) return;  // the last race has not been settled yet, or the pause after it is not over
    OpenRace(SongRacePopupData::kFromBanner);
    analytics_.LogRaceBannerClick();
}

void SongRaceService::OpenRace(const char* from) {
    SV_Root::Instance().LoadPopup(PopupID::SongRaceFakeUI, SongRacePopupData{this, manager_, &signalBus_, from});
}

void SongRaceService::StartNewSongRace() {
    // With the flag down, a StopSongRace that arrives while the record is being replaced returns
    // at once and cannot end the new race.
    isEventStarted_ = false;
    model_.CreateNewRaceData(Config());
    BeginRace();
    const DateTime now = DateTime::UtcNow();
    LogV2::Log(
        engine::Format("[Song-race] Begin song race at {0} with a duration of {1} seconds and goal of {2} stars. "
                       "End in {3}",
                       now.ToText(), Config().EventDurationInSeconds, model_.TotalStarsRequired(),
                       (now + TimeSpan::FromSeconds(Config().EventDurationInSeconds)).ToText()));
}

void SongRaceService::LoadSongRace() {
    // Must come before the question about the remaining time, because loading may find that the
    // calendar has ended the race. If no time is left, no start event is fired.
    model_.LoadFromPreviousData();
    if (model_.GetRemainingTime(DateTime::UtcNow()) > TimeSpan()) BeginRace();
}

void SongRaceService::BeginRace() {
    // Has to be up before RunTimer is called, as its loop runs only while the flag is set.
    isEventStarted_ = true;
    // The checker reads the flag whenever it is asked, so it passes the type through unchanged
    // once the race is over. StopSongRace and Dispose remove it by the same key and number.
    AnalyticsHelper::SongPlayType().AddSongPlayTypeOverrideChecker(
        kPlayType, [this](const std::string& type) { return isEventStarted_ ? "song_race" : type; }, 0);
    // A loop left from an earlier start would see the flag up and go on, so it is cancelled and
    // the new one gets a source of its own.
    timer_.Cancel();
    timer_ = engine::CancelSource();
    RunTimer(timer_.Token());
    // Stored before the start event, so that listeners already find the rank with which this
    // stretch of the race begins.
    if (manager_) TheSongRace().OldRank = manager_->GetPlayerRank(model_.AccumulatedStars());
    signalBus_.Fire(SongRaceStartEvent{});
    analytics_.UpdateUserProperty();
}

engine::Task<> SongRaceService::RunTimer(engine::CancelToken) {
    LogV2::Log("[Song-race] Starting event timer...");
    while (isEventStarted_) {
        // Asks the clock every second instead of sleeping through the whole race, so a changed end
        // is noticed at the next step. With 2.4 seconds left, the checks see 2.4, 1.4 and 0.4, and
        // the fourth stops the race about 0.6 seconds late.
        if (model_.GetRemainingTime(DateTime::UtcNow()) <= TimeSpan()) {
            LogV2::Log("[Song-race] Event timer ended.");
            co_return StopSongRace();
        }
        co_await engine::Seconds(1);
    }
}

void SongRaceService::StopSongRace() {
    // Lowers the flag and tests its old value in one step, so a second call does nothing and the
    // end is announced once per start. The timer is not cancelled here; its loop sees the lowered
    // flag when it next wakes.
    if (!std::exchange(isEventStarted_, false)) return;
    // Comes before the signal, so listeners that ask about the cooldown find the rest already
    // begun.
    model_.EndSongRace();
    AnalyticsHelper::SongPlayType().RemoveSongPlayTypeOverrideChecker(kPlayType, 0);
    signalBus_.Fire(SongRaceEndEvent{});
    analytics_.UpdateUserProperty();
    LogV2::Log(engine::Format("[Song-race] You get rank <b>{0}</b> with a total of {1}/{2} stars.",
                              manager_ ? manager_->GetPlayerRank(model_.AccumulatedStars()) : 0,
                              model_.AccumulatedStars(), model_.TotalStarsRequired()));
}

// Home and the result may stay open while a rest ends: cards and banners follow.
engine::Task<> SongRaceService::WatchRest(engine::CancelToken) {
    // The loop has no exit of its own; it is started with the token of life_, which Dispose
    // cancels.
    for (;;) {
        co_await engine::Seconds(1);
        if (IsHomeOrResult(SceneManager::CurrentScene())) UpdateCoolDownTimer();
    }
}

void SongRaceService::UpdateCoolDownTimer() {
    // The exchange returns the old state and stores the new one, which the right side then reads.
    // Old true and new false fire the signal; the next check starts from false and stays silent.
    // Other scenes do not update the state, so a rest that ends during a song is reported when
    // home or the result loads.
    const bool isOver = std::exchange(wasInCoolDown_, IsInCoolDown()) && !wasInCoolDown_;
    if (isOver) signalBus_.Fire(SongRaceCoolDownCompleteEvent{});
}

// ---------------------------------------------------------------- on home and the result
void SongRaceService::OnSceneLoaded(const Message& message) {
    // A message without a scene counts as the intro: the saved race is still tried, but no screen
    // is touched.
    const Scenes scene = message.data.Or(Scenes::IntroScene);
    if (!Singleton::FeatureConfig().SongRace.IsEnabled() || !manager_) return;
    manager_->TryLoadSongRace();
    if (!IsHomeOrResult(scene)) return;
    UpdateCoolDownTimer();
    ShowReviveCountDown(scene, life_.Token());
    RegisterBanner(life_.Token());
}

engine::Task<> SongRaceService::RegisterBanner(engine::CancelToken) {
    co_await engine::Until([this] { return isInitialized_; });
    // The banner also stays through the rest, when there is no race to enter. Otherwise it is
    // withdrawn, but only if it is listed.
    if (Config().EnableEventBanner && (manager_->CanShowBanner() || IsInCoolDown())) {
        signalBus_.Fire(RegisterEventBannerSignal{EventName::SongRace, Config().BannerOrder});
    } else if (EventService::Instance().EventOrders().contains(EventName::SongRace)) {
        signalBus_.Fire(UnregisterEventBannerSignal{EventName::SongRace});
    }
}

// Each screen has one countdown at most. It follows the remaining time, so a longer one needs no other countdown.
engine::Task<> SongRaceService::ShowReviveCountDown(Scenes scene, engine::CancelToken) {
    if (!IsHomeOrResult(scene)) co_return;
    co_await engine::NextFrame();
    co_await engine::Until(&FeatureRemoteConfig::IsCompleted);
    // Asked after the waits, because the player may have left the screen or the free revives may
    // have run out meanwhile.
    if (!manager_->IsFreeRevive() || SceneManager::CurrentScene() != scene) co_return;
    if (!countDownTemplate_) co_return LogV2::LogError("[Song-race] The revive countdown template is not set");
    engine::Entity* place = PlaceOfCountDown(scene);
    if (!place) {
        co_return LogV2::LogError(scene == Scenes::ResultUI ? "[Song-race] ResultSceneController is null"
                                                            : "[Song-race] MergeSceneUI_3 is null");
    }
    // No wait lies between this look and Instantiate, so when two calls overlap, the later one
    // finds the countdown of the earlier.
    if (place->GetBelow<SongRaceReviveCountDown>()) co_return;
    scope_.Instantiate(countDownTemplate_->Owner(), place).SetSiblingIndex(0);
}

}  // namespace game
