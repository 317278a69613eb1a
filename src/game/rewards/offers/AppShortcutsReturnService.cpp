/*
 * Answers a start or return through a launcher shortcut with an ad, a gift song, or a mission that
 * ends in one. Initialize shares one step among four queues and, once the remote config is cached,
 * reads the pending shortcut; later focus events read it again. RunSteps then settles the kind of
 * launch, shows an ad if one is due and goes through gift, mission and mission reward. Progress
 * lives in the player's saved AppShortcutReturnData, so it carries over between sessions.
 */
#include "game/rewards/offers/AppShortcutsReturnService.h"

#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/AppShortcutReturnData.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/offers/GiftRewardPopup.h"
#include "game/rewards/offers/MissionPopup.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/play/StartPlay.h"
#include "platform/launcher/Launcher.h"

namespace game {
namespace {

using platform::ShortcutLauncher;

const auto& Flag() { return Singleton::FeatureConfig().AppShortcutsReturn; }
AppShortcutReturnData& Data() { return *PlayerDataService::Instance().GetPlayerData().AppShortcutReturnData; }
void Save() { PlayerDataService::Instance().ForceSave(true); }

// A shortcut that is not listed gives an empty text, and the caller then logs no event.
std::string AnalyticValueOf(const std::string& shortcut) {
    if (shortcut == "get_free_songs") return "claim_free_songs";
    if (shortcut == "fake_uninstall") return "uninstall";
    return shortcut == "daily_rewards" || shortcut == "comeback_gifts" ? shortcut : "";
}

// The shortcuts are removed and added again a frame later, so the two calls do not fall into the
// same frame.
engine::Task<> Reinstall() {
    ShortcutLauncher::RemoveAllDynamicShortcut();
    co_await engine::NextFrame();
    ShortcutLauncher::AddDynamicShortcut();
}

// Shows a popup whose model has a play button, and starts the song when that was pressed.
template <class Model>
engine::Task<bool> OfferToPlay(PopupID popup, Model model, SongPtr song, std::string playType) {
    // The flag is shared because the callback travels inside the model while this coroutine reads
    // the flag after the popup. It starts as false.
    const auto wantsToPlay = std::make_shared<bool>();
    model.onPlay = [wantsToPlay] { *wantsToPlay = true; };
    co_await ShowPopupAndWait(popup, std::move(model));
    if (!*wantsToPlay) co_return true;
    StartPlay(song, {.from = "app_shortcut_return", .playType = playType});
    // False tells RunSteps that the player is off to a song, so the steps after this one are
    // skipped.
    co_return false;
}

struct FocusListener : IApplicationFocusListener {
    void OnAppFocus(bool hasFocus) override { AppShortcutsReturnService::Instance().OnAppFocus(hasFocus); }
};

}  // namespace

// ---------------------------------------------------------------- how the player came

engine::Task<> AppShortcutsReturnService::Initialize() {
    RuntimeData& screens = RuntimeData::Instance();
    screens.ApplicationFocusHomeScreenListeners.push_back(std::make_shared<FocusListener>());
    screens.ApplicationFocusResultScreenListeners.push_back(std::make_shared<FocusListener>());
    // The queues share this one step, and IsProcessing in RunSteps keeps two of them from running
    // it at once.
    const auto step =
        std::make_shared<TaskUIProgress>(1000, "AppShortcutsReturnHomeBeginUIProgress", [this] { return RunSteps(); });
    for (UIProgressManager* queue : {&screens.OpenHomeScreenProgress, &screens.HomeFocusFromBackgroundProgress,
                                     &screens.OpenResultScreenProgress, &screens.ResultFocusFromBackgroundProgress}) {
        queue->AddUIProgress(step);
    }
    MessageBus::Instance().Subscribe(MessageBusType::StartSong, {this, &AppShortcutsReturnService::OnStartSong});

    while (!RemoteConfigManager::Instance().HasCached()) co_await engine::NextFrame();
    // Until this is set OnAppFocus does nothing, so no shortcut is read before the config has said
    // whether the feature is on.
    started_ = Flag().IsEnabled();
    if (started_) FetchAndHandle();
    else ShortcutLauncher::RemoveAllDynamicShortcut();
}

void AppShortcutsReturnService::OnAppFocus(bool hasFocus) {
    if (hasFocus && started_) FetchAndHandle();
}

void AppShortcutsReturnService::FetchAndHandle() {
    // The id is replaced on every call, so a return without a shortcut clears the one from before.
    currentShortcutID_ = ShortcutLauncher::GetPendingShortcut();
    if (const std::string value = AnalyticValueOf(currentShortcutID_); !value.empty()) {
        LogV2::Log("Shortcut <b>analytic</b> value: " + value);
        AnalyticsHelper::LogNormalAnalytic("click_quick_action", "click", value);
    }
    Reinstall();
    // A return by shortcut arms the ad check. It is not disarmed here but in ShowAd.
    if (!currentShortcutID_.empty()) canCheckShowAdsAdNextCheck_ = true;
}

void AppShortcutsReturnService::DecideLaunchType() const {
    AppShortcutReturnData& data = Data();
    // A launch type that is already set stays, so a mission under way is not restarted by another
    // shortcut. GiveSong sets the type back to None, and a later shortcut may then set it again,
    // but the completed flag keeps the popups away.
    if (!Flag().IsEnabled() || data.launchedType != LaunchedType::None || currentShortcutID_.empty()) return;
    const AppShortcutsReturnConfig& config = Flag().Config();
    const bool isMission = config.PopupType == "mission";
    // Any other popup type in the config leaves the data as it was, and nothing is launched.
    if (!isMission && config.PopupType != "reward") return;
    data.launchedType = isMission ? LaunchedType::Mission : LaunchedType::Reward;
    if (isMission) {
        data.currentSongCount = data.lastSongCountShowInPopup = 0;
        // The target is copied into the saved data, so a later change of the config does not move
        // the goal of a running mission.
        data.targetSongToReward = config.MissionSongCount;
    }
    Save();
}

void AppShortcutsReturnService::OnStartSong(const Message&) const {
    if (Data().launchedType != LaunchedType::Mission) return;
    // What counts is the start of a song, not its end, and counting goes on past the target.
    ++Data().currentSongCount;
    Save();
}

void AppShortcutsReturnService::ResetData() {
    // The right side is built before the assignment, so the target is read in time; the other
    // fields return to their defaults.
    Data() = {.targetSongToReward = Data().targetSongToReward};
    Save();
}

// ---------------------------------------------------------------- what is due

SongPtr AppShortcutsReturnService::NextSongWillUnlock() { return FirstInReach(RewardSongs::Givable()); }

SongPtr AppShortcutsReturnService::GetSuggestedSongToPlay() {
    const SongList open = InReach(RewardSongs::Offerable(true));
    // An empty list is caught first because min needs at least one element. A song without a
    // record counts as 0 plays, and the first of equals wins: plays of 4, 0 and 0 give the second
    // song.
    return open.empty() ? nullptr : std::ranges::min(open, {}, [](const SongPtr& song) {
        const auto record = PlayerDataService::Instance().GetSongData(song.get());
        return record ? record->playedCount : 0;
    });
}

// Besides a shortcut that was just used, this needs the tutorial done, and either no ad shown so
// far or check2ndTime set by a run in between.
bool AppShortcutsReturnService::IsNeedShowAds() const {
    return Flag().IsEnabled() && !currentShortcutID_.empty() && PlayerDataService::Instance().IsTutorialDone() &&
           canCheckShowAdsAdNextCheck_ && (!Data().adsShowedFirstTime || Data().check2ndTime);
}

// A launch also needs a song left to unlock. GiveSong relies on this check, since it uses the song
// without testing it.
bool AppShortcutsReturnService::IsLaunched(LaunchedType type) {
    return Flag().IsEnabled() && !Data().completed && Data().launchedType == type && NextSongWillUnlock();
}

bool AppShortcutsReturnService::IsNeedShowGiftRewardPopup() { return IsLaunched(LaunchedType::Reward); }

bool AppShortcutsReturnService::IsOnMission() { return IsLaunched(LaunchedType::Mission) && GetSuggestedSongToPlay(); }
bool AppShortcutsReturnService::IsNeedShowMissionPopup() {
    // The count last shown decides, not the current one. With a target of 3, a player at 3 songs
    // who last saw 1 still gets the progress popup; ShowMission then stores 3, and the reward
    // becomes due.
    return IsOnMission() && Data().lastSongCountShowInPopup < Data().targetSongToReward;
}
bool AppShortcutsReturnService::IsNeedShowMissionRewardPopup() { return IsOnMission() && !IsNeedShowMissionPopup(); }

// ---------------------------------------------------------------- the steps

engine::Task<bool> AppShortcutsReturnService::RunSteps() {
    // A second run during the first ends at once and lets its queue go on.
    if (std::exchange(IsProcessing, true)) co_return true;
    bool goesOn = true;
    try {
        DecideLaunchType();
        co_await ShowAd();
        if (IsNeedShowGiftRewardPopup()) {
            goesOn = co_await GiveSong(PopupID::AppShortcutsReturn_GiftRewardPopup,
                                       UNLOCK_METHOD::APP_SHORTCUT_RETURN_GIFT, "quick_action");
        }
        if (goesOn && IsNeedShowMissionPopup()) goesOn = co_await ShowMission();
        // This is checked afresh after the mission popup, so a goal reached there brings the
        // reward in the same run, unless the player chose to play.
        if (goesOn && IsNeedShowMissionRewardPopup()) {
            goesOn = co_await GiveSong(PopupID::AppShortcutsReturn_MissionRewardPopup,
                                       UNLOCK_METHOD::APP_SHORTCUT_RETURN_MISSION_REWARD, "quick_action_mission");
        }
    } catch (const std::exception& error) { LogV2::LogException(error); }
    IsProcessing = false;
    co_return goesOn;
}

// The first return shows an ad, the next run of the steps none, and from then on every return does.
engine::Task<> AppShortcutsReturnService::ShowAd() {
    const bool isDue = IsNeedShowAds();
    // Cleared whether or not an ad is due, so one return leads to one ad at most, however many
    // queues run the step.
    canCheckShowAdsAdNextCheck_ = false;
    if (!isDue) {
        // The exchange makes this save happen once: the first run without an ad after the first ad
        // sets the flag, and later ones find it set.
        if (Data().adsShowedFirstTime && !std::exchange(Data().check2ndTime, true)) Save();
        co_return;
    }
    // Saved before the ad starts, so the ad counts as shown even if the game ends during it.
    Data().adsShowedFirstTime = true;
    Save();
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::app_shortcuts;
    co_await AdHelper::ShowFullAds({}, "app_shortcuts");
}

engine::Task<bool> AppShortcutsReturnService::ShowMission() {
    AppShortcutReturnData& data = Data();
    // The popup gets the old and the new count: last shown 1 and current 3 gives it 1 and 3, and 3
    // is stored.
    const int shownBefore = std::exchange(data.lastSongCountShowInPopup, data.currentSongCount);
    Save();
    // Whether the reward is due is asked after the exchange above, so the answer already rests on
    // the new count.
    const MissionPopupModel model{shownBefore, data.currentSongCount, data.targetSongToReward,
                                  IsNeedShowMissionRewardPopup()};
    return OfferToPlay(PopupID::AppShortcutsReturn_MissionPopup, model, GetSuggestedSongToPlay(),
                       "quick_action_mission");
}

// The song and the end of the flow are saved together, so that it is given once whenever the game ends.
engine::Task<bool> AppShortcutsReturnService::GiveSong(PopupID popup, int unlockMethod, std::string playType) {
    // Must be called right after one of the IsNeedShow checks, which make sure that there is such
    // a song.
    const SongPtr song = NextSongWillUnlock();
    PlayerDataService& player = PlayerDataService::Instance();
    player.GetPlayerData().SetSongData(*song, true, unlockMethod);
    Data().completed = true;
    Data().launchedType = LaunchedType::None;
    Save();
    // Announced after the save, so listeners hear of a song that is already stored as unlocked.
    MessageBus::Announce({MessageBusType::UnlockNewSong, UnlockNewSongEvent{song}});
    // The task is held rather than awaited, so that the preview can be asked for while the popup
    // is open. The condition below turns false once the popup's task is done.
    const engine::Task<bool> offer = OfferToPlay(popup, GiftRewardPopupModel{song}, song, std::move(playType));
    PlaySongPreviewManager::Instance().PlayUnasked(song, [offer] { return !offer.Done(); });
    return offer;
}

}  // namespace game
