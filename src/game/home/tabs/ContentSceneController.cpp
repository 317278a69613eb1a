#include "game/home/tabs/ContentSceneController.h"

#include "engine/base/text/Text.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/IMenuScene.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/config/app/GameConst.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/home/HomeHelpers.h"
#include "game/home/SmoothSwichScene.h"
#include "game/home/tabs/ITabContent.h"
#include "game/home/widgets/layout/CanvasGroupController.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/quests/QuestInfoPopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

constexpr double kSlideSeconds = 0.25;

void AnnounceVisibility(const LayoutSceneType& layout) {
    MessageBus::Announce({MessageBusType::SetVisibilityBotBtn,
                          std::vector<engine::Any>{layout.mySceneType, layout.Owner().OwnActive()}});
}

}  // namespace

void ContentSceneController::OnEnabled() {
    messages_.Add(MessageBusType::SetSceneType, {this, &ContentSceneController::OnSetSceneType});
    messages_.Add(MessageBusType::JumpToDiscovery, {this, &ContentSceneController::OnJumpDiscovery});
    messages_.Add(MessageBusType::ShowBattleRankingTut, {this, &ContentSceneController::OnShowBattleRankingTut});
    messages_.Add(MessageBusType::SwitchGameMode, {this, &ContentSceneController::OnSwitchMode});
    messages_.Add(MessageBusType::NavigateDiscoveryTarget, {this, &ContentSceneController::OnNavigateDiscoveryTarget});
}

LayoutSceneType* ContentSceneController::LayoutOf(MergeSceneType tab) const {
    const auto found = std::ranges::find_if(listScene, [&](const auto& layout) { return layout->mySceneType == tab; });
    return found == listScene.end() ? nullptr : found->Get();
}

// ---------------------------------------------------------------- the first tab
void ContentSceneController::InitSceneType(MergeSceneType sceneType, engine::Delegate<void()> OnFinishInit) {
    CurrentDiscoveryModel().reset();
    if (isInit) {
        if (sceneType != MergeSceneType::NONE) SetCurrentSceneType(sceneType);
        NoteWhereThePlayerIs();
        SmoothSwichScene::Instance().Hide(0.1f);
        return CheckNavigateData();
    }
    SetCurrentSceneType(LayoutOf(sceneType) ? sceneType : MergeSceneType::HOME);
    if (initialising_.Done()) initialising_ = StartStep(InitLayouts(std::move(OnFinishInit)));
}

// Whoever comes back from a song is on the tab that it was begun from; only its first one is home itself.
void ContentSceneController::NoteWhereThePlayerIs() const {
    if (_currentSceneType != MergeSceneType::HOME)
        ScenePopupTracking::StoreCurrentScene(engine::KeyToText(_currentSceneType));
}

engine::Routine ContentSceneController::InitLayouts(engine::Delegate<void()> OnFinishInitScene) {
    co_await engine::EndOfFrame();
    for (int order = 0; const auto& layout : listScene) {
        layout->MyOrder = order++;
        layout->onLoadFailed += {this, &ContentSceneController::OnLoadFailed};
    }
    if (!co_await ShowFirstTab() && _currentSceneType != MergeSceneType::HOME) {
        SetCurrentSceneType(MergeSceneType::HOME);
        co_await ShowFirstTab();
    }
    for (const auto& layout : listScene) AnnounceVisibility(*layout);
    if (OnFinishInitScene) OnFinishInitScene();
    isInit = true;
    LayoutOf(_currentSceneType)->TriggerOpenEvent();
    NoteWhereThePlayerIs();
    MessageBus::Announce({MessageBusType::OnChangeSceneType, _currentSceneType});
    SmoothSwichScene::Instance().Hide(0.1f);
    CheckNavigateData();
}

// Another tab may be asked for while a panel loads.
engine::Task<bool> ContentSceneController::ShowFirstTab() {
    while (const engine::Ref<LayoutSceneType> layout = LayoutOf(_currentSceneType)) {
        const bool isLoaded = co_await layout->InitPrefab();
        const LayoutSceneType* wanted = LayoutOf(_currentSceneType);
        if (isLoaded && wanted) layout->InitAnimStatus(wanted->MyOrder, Anchors());
        if (wanted == layout.Get()) co_return isLoaded;
    }
    co_return false;
}

// ---------------------------------------------------------------- changing tabs
void ContentSceneController::SetCurrentSceneType(MergeSceneType value) {
    if (!LayoutOf(value)) return LogV2::LogError("Fail to init current Scene Type: " + engine::KeyToText(value));
    const MergeSceneType before = std::exchange(_currentSceneType, value);
    ConfigManager::Instance().SetCurrentSceneType(value);
    if (value == before || !isInit) return;
    CurrentDiscoveryModel().reset();  // songs that start on the new tab do not come from there
    ScenePopupTracking::StoreCurrentScene(engine::KeyToText(value));
    CheckHideBottomBar();  // first: a bar that comes hears of the new tab
    MessageBus::Announce({MessageBusType::OnChangeSceneType, value});
    SwitchSceneType(before, value);
}

void ContentSceneController::SwitchSceneType(MergeSceneType current, MergeSceneType next) {
    LayoutSceneType &leaving = *LayoutOf(current), &coming = *LayoutOf(next);
    leaving.SlideOut(coming.MyOrder, Anchors());
    leaving.TriggerCloseEvent();
    coming.SlideIn(leaving.MyOrder, Anchors());
    coming.TriggerOpenEvent();

    if (next == MergeSceneType::HOME) MessageBus::Announce({MessageBusType::SwitchBackToHome, {}});
    if (next == MergeSceneType::QUEST) HandleQuestScene();
}

void ContentSceneController::OnLoadFailed(MergeSceneType tab) {
    if (tab == _currentSceneType && tab != MergeSceneType::HOME)
        MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::HOME});
}

void ContentSceneController::OnSetSceneType(const Message& message) {
    if (!stopSwitch) SetCurrentSceneType(message.data.Or(MergeSceneType::NONE));
}

void ContentSceneController::HandleQuestScene() {
    PlayerDataService& player = PlayerDataService::Instance();
    if (!AbTestNextEvolution::Current().isUsingMission || player.GetPlayerData().isQuestTutDone) return;
    AnalyticsHelper::LogEventWithAccummulatedUpdate("mission_info_first_shown", {});
    player.GetPlayerData().isQuestTutDone = true;
    player.ForceSave(true);
    QuestInfoPopup::Show();
    MessageBus::Announce({MessageBusType::UpdateQuest, {}});
}

void ContentSceneController::OnSwitchMode(const Message&) {
    for (const auto& layout : listScene) {
        const std::string& name = layout->Owner().name;
        if (name != QUEST && name != SHOP) continue;  // the others do not depend on the mode
        layout->Owner().SetActive(name == QUEST ? AbTestNextEvolution::Current().isUsingMission
                                                : ABTestManager::EnableCosmeticShop());
        AnnounceVisibility(*layout);
    }
}

// ---------------------------------------------------------------- the bottom bar
bool ContentSceneController::IsHomeHidden() {
    const auto& hideHome = Singleton::FeatureConfig().HideHome;
    return hideHome.IsEnabled() && GlobalService::CountSongStart() < hideHome.Config().SongStart;
}

bool ContentSceneController::IsSongListBare() {
    return IsHomeHidden() || PlayerDataService::Instance().IsHideBottomBar();
}

bool ContentSceneController::IsBottomBarHidden() {
    const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType();
    return (tab == MergeSceneType::HOME || tab == MergeSceneType::NONE) && IsSongListBare();
}

void ContentSceneController::SetStateHideBottom(bool isHide) {
    RectTransformExtensionsOffset::SetBottom(engine::RectBox::Need(Owner()), isHide ? 0 : BotOffset);
    MessageBus::Announce(
        {MessageBusType::SetMainMenuState, isHide ? MainMenuState::ShowTopBar : MainMenuState::ShowAll});
}

// ---------------------------------------------------------------- navigation
void ContentSceneController::Navigate(NavigateData data) {
    if (Owner().Active() && isInit) StartStep(Follow(std::move(data)));
    else navigateData = std::move(data);
}

void ContentSceneController::CheckNavigateData() {
    if (auto waiting = std::exchange(navigateData, std::nullopt)) StartStep(Follow(std::move(*waiting)));
}

engine::Routine ContentSceneController::Follow(NavigateData data) {
    const MergeSceneType tab = data.mergeScene;
    const engine::Ref<LayoutSceneType> layout = LayoutOf(tab);
    if (!layout) co_return data.Answer(false);
    if (tab == MergeSceneType::QUEST && !AbTestNextEvolution::Current().isUsingMission) {  // the quests of the day
        const PopupAnswer answer = co_await SceneManager::OpenPopup(Scenes::DailyAchivement);
        co_return data.Answer(answer != PopupAnswer::Refused);
    }
    if (tab == MergeSceneType::DISCOVERY)
        MessageBus::AnnouceHighPriorityMessage({MessageBusType::ClearStateDiscovery, {}});

    const bool switches = tab != _currentSceneType;
    if (!data.paths.empty()) ScenePopupTracking::StoreCurrentScene(engine::KeyToText(tab));
    if (switches) {
        SetCurrentSceneType(tab);
        co_await engine::Seconds(kSlideSeconds);
    }
    while (layout->IsLoading()) co_await engine::NextFrame();
    if (data.paths.empty()) co_return data.Answer(layout->isInit());

    const engine::Entity& holder = layout->Owner();
    if (auto* discovery = holder.GetBelow<IDiscoveryContent>(engine::Inactive::Include)) {
        data.Answer(discovery->Navigate(data.paths, _currentSceneType != MergeSceneType::DISCOVERY));
    } else if (auto* content = holder.GetBelow<INavigableContent>(engine::Inactive::Include)) {
        content->Navigate(data);
    } else {
        data.Answer(false);
    }
}

bool ContentSceneController::TryBuildDiscoveryPaths(std::string_view destination, const std::string& id,
                                                    std::vector<std::string>& paths) {
    if (destination == "album") paths = {"ALBUM", engine::ToUpper(id)};
    else if (destination == "genre") paths = {"GENRE", WithCapital(id)};
    else if (destination == "difficulty") paths = {"SONG_DIFFICULTY", engine::ToUpper(id)};
    else if (destination == "artist") paths = {"ARTIST", id};
    else return false;
    return true;
}

void ContentSceneController::OnNavigateDiscoveryTarget(const Message& message) {
    const auto* request = message.data.Find<DiscoveryNavigationRequest>();
    NavigateData data{.mergeScene = MergeSceneType::DISCOVERY};
    if (request && TryBuildDiscoveryPaths(request->Destination, request->Id, data.paths)) Navigate(std::move(data));
}

void ContentSceneController::OnJumpDiscovery(const Message& message) {
    SV_Root::Instance().CloseAllPopup();
    SetCurrentSceneType(MergeSceneType::DISCOVERY);
    const auto* category = message.data.Find<std::vector<engine::Any>>();
    if (category && category->size() >= 3) Start(ShowCategoryLater({category->begin(), category->begin() + 3}));
}

engine::Routine ContentSceneController::ShowCategoryLater(std::vector<engine::Any> category) {
    MessageBus::Announce({MessageBusType::ClearStateDiscovery, {}});
    co_await engine::Seconds(GameConst::TIME_JUMP_CATEGORY);
    MessageBus::Announce({MessageBusType::ShowCategory, std::move(category)});
}

}  // namespace game
