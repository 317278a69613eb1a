#include "game/home/MergeSceneUI_3.h"

#include "engine/base/text/Text.h"
#include "engine/host/Memory.h"
#include "engine/input/Input.h"
#include "game/ads/AdsHelperV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/PerformanceTrackers.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/home/MergeSceneUISmoothLoading.h"
#include "game/home/PopupSessionController.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/home/bars/HomeTabButton.h"
#include "game/home/bars/LayoutController.h"
#include "game/home/tabs/ContentSceneController.h"
#include "game/home/tabs/ITabContent.h"
#include "game/home/widgets/layout/CanvasGroupController.h"
#include "game/kit/KeptDate.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/popups/CarouselViewController.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/result/PlaySettlement.h"
#include "game/rewards/QuestManager.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

std::vector<MergeSceneType> TabsOfBottomBar() {
    const FeatureConfig& features = Singleton::FeatureConfig();
    std::vector tabs{MergeSceneType::HOME};
    if (features.Leaderboard.IsEnabled()) tabs.push_back(MergeSceneType::LEADERBOARD);
    if (features.SongChallengeConfig.IsEnabled()) tabs.push_back(MergeSceneType::BATTLE_MODE);
    if (HasJourney()) tabs.push_back(MergeSceneType::LEVEL_JOURNEY);
    if (features.ArtistCollection.IsEnabled()) tabs.push_back(MergeSceneType::ARTIST_COLLECTION);
    if (ABTestManager::EnableCosmeticShop()) tabs.push_back(MergeSceneType::COSMETIC_SHOP);
    tabs.push_back(MergeSceneType::PROFILE);
    // With the quick-play button, home's takes the middle of the bar; tabs slide the way their buttons stand.
    if (features.QuickPlayButton.IsEnabled())
        std::rotate(tabs.begin(), tabs.begin() + 1, tabs.begin() + (std::ssize(tabs) + 1) / 2);
    return tabs;
}

// Takes the first entry that belongs to the tab out of the list, and answers it.
template <class T, class TabOf>
engine::Ref<T> Take(std::vector<engine::Ref<T>>& list, MergeSceneType tab, TabOf tabOf) {
    const auto found =
        std::ranges::find_if(list, [&](const engine::Ref<T>& one) { return one && std::invoke(tabOf, *one) == tab; });
    if (found == list.end()) return nullptr;
    const engine::Ref<T> taken = *found;
    list.erase(found);
    return taken;
}

void CountLogin() {
    const engine::DateTime unixStart = engine::DateTime::Of(1970, 1, 1), now = engine::DateTime::Now();
    PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
    engine::DateTime last = unixStart + engine::TimeSpan{profile.last_login * engine::TimeSpan::kSecond};
    MendPastDate(last, now);
    if (now.Date() > last) QuestManager::CountQuest(QuestType::Login, 1, true);
    profile.SetLastLogin((now - unixStart).ticks / engine::TimeSpan::kSecond);
}

// The atlas pages still have gaps where the pictures of the screen before were, and a song leaves twenty shaders
// behind. Moving the rest together costs a long frame, so it waits until home has opened.
engine::Routine TidyPictures() {
    co_await engine::UnscaledSeconds(3);
    engine::ForgetOtherScreens();
}

}  // namespace

// ---------------------------------------------------------------- coming and going
void MergeSceneUI_3::OnCreated() {
    SettleAtHome(_scope);  // before its counters show what the player has
    party_.Attach(*this, background, bottomImg, vfxParent);
    always_.Add(MessageBusType::OnMergeSceneNavigate, {this, &MergeSceneUI_3::OnNavigateMessage});
}

void MergeSceneUI_3::OnEnabled() {
    SSController::OnEnabled();
    whileEnabled_.Add(MessageBusType::OnMergeSceneShowLoading, {this, &MergeSceneUI_3::OnShowLoading});
    whileEnabled_.Add(MessageBusType::OnHideMergeSceneUI, {this, &MergeSceneUI_3::OnToggleInterface});
    whileEnabled_.Add(MessageBusType::OnShowMergeSceneUI, {this, &MergeSceneUI_3::OnToggleInterface});
    whileEnabled_.Add(MessageBusType::SwitchGameMode, {this, &MergeSceneUI_3::OnSwitchMode});
    whileEnabled_.Add(MessageBusType::OnPopupClose, {this, &MergeSceneUI_3::OnPopupClose});
    whileEnabled_.Add(MessageBusType::OnClickSongsBanner, {this, &MergeSceneUI_3::OnNavigateMessage});
    Start(WaitForSOTD());
    Start(TidyPictures());
    LaunchTimeTracker::Instance().LogLaunchTime();
}

void MergeSceneUI_3::OnSet(const engine::Any& data) {
    CheckOrderBotItem();
    CountLogin();
    if (SmoothSceneChange) SmoothSceneChange->Deactivate();
    ConfigManager& config = ConfigManager::Instance();
    controlContentScene->InitSceneType(data.Or(config.CurrentSceneType()));
    if (const auto& flow = config.GameConfigsFrb().TutorialFlow; flow && flow->NeedRearrange()) {
        PlayerDataService::Instance().ArrangeSongBasedOnData();
    }
    MessageBus::Announce({MessageBusType::OnMergeSceneOpened, engine::Ref(*this)});
    RuntimeData::Instance().OpenHomeScreenProgress.ExecuteAllUIProgress();
}

void MergeSceneUI_3::OnFirstFrame() {
    SSController::OnFirstFrame();
    CheckHideBottomBar();
    if (const auto& songs = ConfigManager::Instance().configSongData()) songs->PushUnplayedSongsToTop();
    AdsHelperV2::HideBanner(true);
}

void MergeSceneUI_3::OnFrame() {
    if (engine::TheInput().Down(engine::Key::F1)) MessageBus::Announce({MessageBusType::EndWeeklyChallengeEvent, {}});
}

void MergeSceneUI_3::OnDisabled() {
    whileEnabled_.Clear();
    if (controlContentScene && controlContentScene->CurrentSceneType() == MergeSceneType::ARTIST_COLLECTION) {
        controlContentScene->SetCurrentSceneType(MergeSceneType::HOME);
    }
}

void MergeSceneUI_3::OnAppFocused(bool focus) { RuntimeData::Instance().OnHomeFocus(focus); }

void MergeSceneUI_3::CheckOrderBotItem() {
    const std::vector<MergeSceneType> tabs = TabsOfBottomBar();
    auto& listed = controlContentScene->listScene;
    const auto takeLayout = [&](MergeSceneType tab) {
        return Take(_botSceneTypes, tab, &LayoutSceneType::mySceneType);
    };
    for (const MergeSceneType tab : tabs) {
        ShowIfSet(Take(_botBtnItems, tab, &HomeTabButton::_sceneType), true);
        if (const auto layout = takeLayout(tab)) listed.push_back(layout);
    }
    _signalBus->Fire(SetupBottomBarSignal{tabs});
    for (const auto& button : _botBtnItems) {
        if (button && std::ranges::count(tabs, button->SceneType()) == 0) ShowIfSet(button, false);
    }
    // These two have no button: links lead there.
    if (const auto discovery = takeLayout(MergeSceneType::DISCOVERY)) {
        const auto home =
            std::ranges::find(listed, MergeSceneType::HOME, [](const auto& layout) { return layout->mySceneType; });
        listed.insert(home == listed.end() ? home : home + 1, discovery);
    }
    if (const auto quests = takeLayout(MergeSceneType::QUEST)) listed.push_back(quests);
}

void MergeSceneUI_3::CheckHideBottomBar() const {
    const bool isHidden = ContentSceneController::IsBottomBarHidden();
    controlLayout->InitState(isHidden ? MainMenuState::ShowTopBar : MainMenuState::ShowAll);
    controlContentScene->SetStateHideBottom(isHidden);
}

// The first time in a run, the song of the day is the menu's music.
engine::Routine MergeSceneUI_3::WaitForSOTD() {
    if (PopupSessionController::firstOpenSongList()) co_return;
    co_await engine::Until([] { return GlobalService::Instance().songOfTheDayID().has_value(); });
    AudioEffectManager& sound = AudioEffectManager::Instance();
    if (PopupSessionController::HasInternet() && ConfigManager::Instance().GameConfigsFrb().showXmasIntro) {
        sound.KillDelayBG();
        co_return sound.PlaySoundIntro();
    }
    sound.SetInIntro(false);
    if (const SongPtr song = PlayerDataService::Instance().GetTodaySOTD()) sound.PlayBGwithCache(song, 0);
}

// ---------------------------------------------------------------- the player
void MergeSceneUI_3::OnKeyBack() {
    if (const auto& view = SV_Root::Instance().currentScreenView) return view->OnKeyBack();
    if (const IngamePopupSystem& messages = IngamePopupSystem::Instance(); messages.IsShowing)
        return messages.carousel->OnKeyBack();
    const MergeSceneType tab = controlContentScene->CurrentSceneType();
    if (tab == MergeSceneType::HOME) return AskToQuit();
    const LayoutSceneType* layout = controlContentScene->LayoutOf(tab);
    if (auto* discovery = layout ? layout->Owner().GetBelow<IDiscoveryContent>() : nullptr) discovery->PressedBackKey();
    else MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
}

void MergeSceneUI_3::OnProfileClick() const {
    if (ContentSceneController::IsHomeHidden()) return;
    AnalyticsHelper::LogNormalAnalytic("avatar_home_click", "", "");
    MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::PROFILE});
}

void MergeSceneUI_3::Navigate(NavigateData data) const {
    if (controlContentScene) controlContentScene->Navigate(std::move(data));
    else data.Answer(false);
}

// ---------------------------------------------------------------- messages
void MergeSceneUI_3::OnNavigateMessage(const Message& message) {
    try {
        if (const auto* data = message.data.Find<NavigateData>()) Navigate(*data);
    } catch (const std::exception& error) {
        const std::string when =
            message.messageType == MessageBusType::OnClickSongsBanner ? " when click song banner" : "";
        LogV2::Log("[MergeaSceneUI_3] Fail to navigate" + when + " with exception: " + error.what());
    }
}

void MergeSceneUI_3::OnShowLoading(const Message&) {
    GlobalService::Instance().RandomLoadingIcon();
    if (SmoothSceneChange) SmoothSceneChange->Activate();
}

void MergeSceneUI_3::OnToggleInterface(const Message& message) {
    const bool shows = message.messageType == MessageBusType::OnShowMergeSceneUI;
    const bool atOnce = message.data.Or(false) || engine::SameInAnyCase(message.data.Or<std::string>(""), "true");
    if (atOnce) UICanvasGroup->ToggleOnOff(shows, false);
    else UICanvasGroup->ToggleFadeOnOff(shows, 0.1f, false);
}

void MergeSceneUI_3::OnSwitchMode(const Message&) {
    using enum MergeSceneType;
    const MergeSceneType tab = controlContentScene->CurrentSceneType();
    if (tab == LEADERBOARD || tab == QUEST || tab == PROFILE || tab == BATTLE_MODE)
        MessageBus::Announce({MessageBusType::SetSceneType, HOME});
}

void MergeSceneUI_3::OnPopupClose(const Message&) {
    if (QuestManager::Instance().isChanged) SV_Root::Instance().LoadOverlay(PopupID::QuestNoti);
}

}  // namespace game
