#include "game/app/SceneManager.h"

#include "engine/host/App.h"
#include "engine/host/Journal.h"
#include "engine/scene/Scenes.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/loading/RemoteScenes.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/home/older/MergeSceneUGUI.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/widgets/Toast.h"

namespace game {
namespace {

constexpr const char* kMenuScene = "MainMenu_OP3";
constexpr double kBeforePlay = 0.3, kWithMotion = 0.12, kSmoothly = 0.01;  // seconds until the screen changes
constexpr float kUntilMusic = 3;

std::string NameOf(Scenes scene) { return engine::KeyToText(scene); }
bool IsPlay(Scenes scene) { return scene == Scenes::GamePlay || scene == Scenes::GamePlayOnline; }

// One that does not open, as a song came first, keeps its turn.
engine::Task<> ShowInTurn(ModelPopUpShowWithFlow popup) {
    if (co_await SceneManager::OpenPopup(popup.scene, popup.data) == PopupAnswer::Refused) co_return;
    if (popup.callback) popup.callback();
    SceneManager::CompletedPopupFlow(popup.flow);
}

}  // namespace

// ---------------------------------------------------------------- screens
Scenes SceneManager::CurrentScene() { return Instance().currentScene_; }
bool SceneManager::IsPlayScene() { return IsPlay(CurrentScene()); }
bool SceneManager::IsPlayNext() { return IsPlay(Instance().next_.value_or(CurrentScene())); }

void SceneManager::OpenScene(Scenes scene, engine::Any data, bool playAnm, bool force, SSCallBackDelegate onLoaded) {
    ScenePopupTracking::StoreCurrentScene(NameOf(scene));
    const SSCallBackDelegate onActive = [scene, onLoaded](SSController& controller) {
        if (onLoaded) onLoaded(controller);
        MessageBus::Announce({MessageBusType::OnSceneLoaded, scene});
    };
    MessageBus::Announce({MessageBusType::OnChangeScene, scene});
    if (force) return OnProgressChangeScene(scene, std::move(data), onActive);
    if (IsPlayScene() && engine::Scenes::Has(kMenuScene)) return LoadMenu(scene, std::move(data), onActive);
    ChangeScene(scene, std::move(data), playAnm, onActive);
}

void SceneManager::OpenSceneNormal(Scenes scene, engine::Any data, bool playAnm, bool /*force*/,
                                   SSCallBackDelegate onLoaded) {
    MessageBus::Announce({MessageBusType::OnChangeScene, scene});
    if (scene == Scenes::MergeSceneUI_1) {
        const MergeSceneType tab = data.Or(MergeSceneType::SONGLIST);
        if (MergeSceneUGUI::Instance() && MergeSceneUGUI::Instance()->Active()) {
            LogV2::Log(engine::KeyToText(tab));
            return MergeSceneUGUI::Instance()->OpenObjecScene(tab);
        }
        data = tab;
    }
    ChangeScene(scene, std::move(data), playAnm, std::move(onLoaded));
}

void SceneManager::ChangeScene(Scenes scene, engine::Any data, bool playAnm, SSCallBackDelegate onLoaded) {
    SceneManager& me = Instance();
    const SSSceneManager* stack = SSSceneManager::Instance();
    const bool mayFollowItself =
        IsPlay(scene) && stack && !stack->M_IsBusy();  // a song may lead straight to the next one
    if (IsLeaving() || (scene == CurrentScene() && !mayFollowItself)) return;

    AudioEffectManager& sound = AudioEffectManager::Instance();
    if (IsPlay(scene)) sound.StopBG(false);
    else if (scene != Scenes::IntroScene && scene != Scenes::SplashScreen) sound.PlayBGwithCache(nullptr, kUntilMusic);

    engine::TheScenes().Expect(NameOf(scene));
    if (playAnm && !IsPlay(scene)) me.onSceneChange(scene);
    const double wait = IsPlay(scene) ? kBeforePlay : playAnm ? kWithMotion : 0;
    me.StartStep(me.ChangeAfter(wait, scene, std::move(data), std::move(onLoaded)));

    const std::string name = NameOf(scene);
    const auto isOf = [&](std::string_view kind) { return name.find(kind) != std::string::npos; };
    if (!isOf("SongList") && !isOf("MergeSceneUI") && !isOf("SettingUI")) PlaySongPreviewManager::Instance().Reset();
}

engine::Routine SceneManager::ChangeAfter(double seconds, Scenes scene, engine::Any data, SSCallBackDelegate onLoaded) {
    next_ = scene;  // a second tap comes too late
    if (seconds > 0) co_await engine::UnscaledSeconds(seconds);
    const bool isThere = co_await RemoteSceneManager::Instance().LoadRemoteScene(scene);
    next_.reset();
    if (!isThere) co_return;
    RemoteSceneManager::Instance().UnloadRemoteScene(CurrentScene());
    OnProgressChangeScene(scene, std::move(data), std::move(onLoaded));
}

void SceneManager::OnProgressChangeScene(Scenes scene, engine::Any data, SSCallBackDelegate onLoaded) {
    const std::string name = NameOf(scene);
    SceneManager& me = Instance();
    me.BeforeScene = CurrentScene();
    me.currentScene_ = scene;
    engine::TheJournal().Note("scene", name);
    SSSceneManager* stack = SSSceneManager::Instance();
    if (stack && IsPlay(scene) && scene == me.BeforeScene) stack->Reset(std::move(data), std::move(onLoaded));
    else if (stack) stack->Screen(name, std::move(data), std::move(onLoaded));
    AnalyticsHelper::LogOpenScene(name);
    if (IsPlay(scene)) {
        AudioEffectManager::Instance().StopBG(false);
        AudioEffectManager::Instance().DropSongClip();
    }
}

void SceneManager::OnScreenFailed(const std::string& sceneName) {
    if (sceneName == NameOf(currentScene_))
        currentScene_ = BeforeScene;  // the player is still on the screen before, and may try again
    ShowToast(LocalizationData::Get(engine::Scenes::Has(sceneName) ? "download.scene_failed" : "liveops.coming_soon"));
}

engine::Routine SceneManager::ChangeToPlay(engine::Any data) {
    co_await engine::Seconds(kSmoothly);
    OpenScene(Scenes::GamePlay, std::move(data));
}
void SceneManager::SetSmoothChangeToMainGame() {
    MessageBus::Announce({MessageBusType::OnMergeSceneShowLoading, {}});
    Instance().StartStep(Instance().ChangeToPlay({}));
}
void SceneManager::SetSmoothChangeToMainGameRepLay() { Instance().StartStep(Instance().ChangeToPlay("replay")); }

void SceneManager::RegisterSVRoot(std::string_view currentTypeName) {
    Instance().currentScene_ = InfoPrefabs::SceneOf(currentTypeName).value_or(Scenes::IntroScene);
}

// ---------------------------------------------------------------- the menu
void SceneManager::LoadMenu(Scenes scene, engine::Any data, SSCallBackDelegate onLoaded,
                            SSCallBackDelegate onMenuLoaded) {
    if (SSSceneManager* stack = SSSceneManager::Instance()) {
        stack->LoadMenu2(kMenuScene, IMenuScene::Data{scene, std::move(data), std::move(onLoaded)},
                         std::move(onMenuLoaded));
    }
}
void SceneManager::LoadMenuFirst(SSCallBackDelegate onActive) {
    if (SSSceneManager* stack = SSSceneManager::Instance()) stack->LoadMenu(kMenuScene, {}, std::move(onActive));
}

void SceneManager::Initialize() {
    SceneManager& me = Instance();
    me.menuStateByScene_ = {{"ResultUI", MainMenuState::ShowTopBar},
                            {"RoomPlayer", MainMenuState::HideAll},
                            {"GamePlayOnline", MainMenuState::HideAll},
                            {"LevelRanking", MainMenuState::HideAll},
                            {"Lobby", MainMenuState::HideAll}};
    if (SSSceneManager* stack = SSSceneManager::Instance()) {
        stack->onSceneFocus -= {&me, &SceneManager::OnSceneOpened};
        stack->onSceneFocus += {&me, &SceneManager::OnSceneOpened};
        stack->onScreenFailed -= {&me, &SceneManager::OnScreenFailed};
        stack->onScreenFailed += {&me, &SceneManager::OnScreenFailed};
    }
    me.popupFlow_.Load();
    RemovePopupFlowShow(Scenes::PopularSongPopup);
    RemovePopupFlowShow(Scenes::GiftPopUp);  // home offers it anew, and then notes that it did
}

void SceneManager::RegisterMenu(engine::Ref<IMenuScene> menu) { Instance().mainMenu_ = std::move(menu); }
void SceneManager::SetMenuState(MainMenuState state) {
    if (const auto& menu = Instance().mainMenu_) menu->SetMenuState(state);
}
void SceneManager::SetMenuBtn(int typeSceneMerge) {
    if (const auto& menu = Instance().mainMenu_) menu->SetMenuBtn(typeSceneMerge);
}
void SceneManager::SwitchTabMenu(bool isSonglist) {
    if (const auto& menu = Instance().mainMenu_) menu->SwitchTab(isSonglist);
}
void SceneManager::SwitchTabMenu(int type) {
    if (const auto& menu = Instance().mainMenu_) menu->SwitchTab(type);
}
void SceneManager::ChangeStateMenuForScene(Scenes scene, MainMenuState state) {
    const auto known = Instance().menuStateByScene_.find(NameOf(scene));
    if (known != Instance().menuStateByScene_.end()) known->second = state;
}
void SceneManager::OnSceneOpened(const std::string& sceneName) {
    const auto state = menuStateByScene_.find(sceneName);
    if (state != menuStateByScene_.end()) SetMenuState(state->second);
}

// ---------------------------------------------------------------- popups
engine::Task<PopupAnswer> SceneManager::OpenPopup(Scenes popup, engine::Any data) {
    MessageBus::Announce({MessageBusType::OnPopupOpen, {}});
    engine::TheJournal().Note("popup", NameOf(popup));
    const std::optional<PopupID> view = InfoPrefabs::ViewOf(popup);
    if (view) return SV_Root::Instance().LoadPopup(*view, std::move(data), false);
    return Instance().OpenOnStack(popup, std::move(data), true);
}
engine::Task<PopupAnswer> SceneManager::OpenPopupNoShield(Scenes popup, engine::Any data) {
    return Instance().OpenOnStack(popup, std::move(data), false);
}
engine::Task<PopupAnswer> SceneManager::OpenOnStack(Scenes popup, engine::Any data, bool hasShield) {
    const std::string name = NameOf(popup);
    AnalyticsHelper::LogOpenScene(name);
    ++popUpActive;
    SSSceneManager* stack = SSSceneManager::Instance();
    if (!stack) co_return PopupAnswer::Refused;
    const engine::Task<bool> opening = hasShield ? stack->PopUp(name, data) : stack->PopUpNoShield(name, data);
    if (co_await opening) co_return PopupAnswer::Opened;
    --popUpActive;  // it never opened, so no closing will count it down
    co_return PopupAnswer::Refused;
}

void SceneManager::OpenScreen(Scenes screen, engine::Any data) {
    MessageBus::Announce({MessageBusType::OnPopupOpen, {}});
    LoadScreenWithStateView(screen, std::move(data));
}
bool SceneManager::LoadPopupWithStateView(Scenes popup, engine::Any data) {
    const std::optional<PopupID> view = InfoPrefabs::ViewOf(popup);
    if (view) SV_Root::Instance().LoadPopup(*view, std::move(data), false);
    return view.has_value();
}
bool SceneManager::LoadScreenWithStateView(Scenes screen, engine::Any data) {
    const std::optional<PopupID> view = InfoPrefabs::ViewOf(screen);
    if (view) SV_Root::Instance().LoadScreen(*view, std::move(data));
    return view.has_value();
}

void SceneManager::CloseScene() {
    MessageBus::Announce({MessageBusType::OnPopupClose, {}});
    if (SSSceneManager* stack = SSSceneManager::Instance()) stack->Close();
    --Instance().popUpActive;
}
void SceneManager::ClosePopupWithName(const std::string& name) {
    if (SSSceneManager* stack = SSSceneManager::Instance()) stack->ClosePopupWithName(name);
    --Instance().popUpActive;
}
void SceneManager::CloseAllPopup() {
    if (SSSceneManager* stack = SSSceneManager::Instance()) stack->CloseAllPopupok();
}
bool SceneManager::HasPopup() {
    const SSSceneManager* stack = SSSceneManager::Instance();
    return stack && stack->M_StackPopUp() > 0;
}

// ---------------------------------------------------------------- the loading overlay
void SceneManager::SetLoadingVisible(bool isActive, float timeOut, NoParamCallback callback, bool isLockScene) {
    SSSceneManager* stack = SSSceneManager::Instance();
    if (isActive) {
        if (timeOut == 0) timeOut = ConfigManager::Instance().GameConfigs().timeOutLoading;
        Instance().blockBackBtn = true;
        if (stack) stack->ShowLoading(0.5f, timeOut, std::move(callback), 0.5f, isLockScene);
    } else {
        if (stack) stack->HideLoading();
        Instance().blockBackBtn = false;
    }
}
bool SceneManager::GetIsLoadingShield() {
    const SSSceneManager* stack = SSSceneManager::Instance();
    return stack && stack->GetIsLoadingShield();
}

// ---------------------------------------------------------------- the back key
void SceneManager::KeyBackCall() {
    const SSSceneManager* stack = SSSceneManager::Instance();
    const bool isBusy = stack && stack->M_IsBusy() && !stack->M_CanClose();
    if (Instance().blockBackBtn || GetIsLoadingShield() || isBusy) return;
    if (HasPopup()) CloseScene();
    else if (CurrentScene() == Scenes::ModeMenu) OpenScene(Scenes::MergeSceneUI_1, MergeSceneType::SOCIAL);
}

void SceneManager::QuitGame() {
    MessageBoxDataModel question(
        LocalizationData::Get("367"), LocalizationData::Get("365"), [] { engine::TheApp().Quit(); },
        LocalizationData::Get("366"), [] {}, LocalizationData::Get("364"));
    OpenPopup(Scenes::MessageBoxPopupNew, std::move(question));
}

// ---------------------------------------------------------------- popups that wait
void SceneManager::RegisterPopupFlowShow(Scenes scene, StackPopUpShowFlow flow, engine::Any data,
                                         engine::Delegate<void()> callback) {
    Instance().popupFlow_.Register({scene, flow, std::move(data), std::move(callback)});
}
bool SceneManager::ShowPopUpWithFlow() {
    const std::optional<ModelPopUpShowWithFlow> next = Instance().popupFlow_.Next();
    if (next) ShowInTurn(*next);
    return next.has_value();
}
void SceneManager::CompletedPopupFlow(StackPopUpShowFlow popupStack) {
    Instance().popupFlow_.Complete(popupStack);
    Instance().popupFlow_.Save();
}
void SceneManager::SavePopupFlow(bool pauseStatus) {
    if (!pauseStatus) return;
    const PopupFlow& flow = Instance().popupFlow_;
    LogV2::Log("save popup flow: " + flow.Text());
    flow.Save();
}

}  // namespace game
