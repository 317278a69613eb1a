#pragma once
#include "game/app/IMenuScene.h"
#include "game/app/PopupFlow.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/ui/views/PopupAnswer.h"

namespace game {

// Where the player is, as analytics knows it.
enum class SceneLocationForAnalytics : int {
    home = 0,
    discovery = 1,
    result = 2,
    loading = 3,
    gameplay = 4,
    revive = 5,
    setting = 6,
    login = 7,
    leaderboard = 8,
    shop = 9,
    sub_catalog = 10,  // the intro pages
    battle_mode = 12,
    profile = 13,
    mission = 15,
    app_shortcuts = 16,
    song_challenge_mission = 17,
    level_journey = 18,
    artist_collection = 19,
};
DESCRIBED_ENUM(SceneLocationForAnalytics, home, discovery, result, loading, gameplay, revive, setting, login,
               leaderboard, shop, sub_catalog, battle_mode, profile, mission, app_shortcuts, song_challenge_mission,
               level_journey, artist_collection)

// Remembers the place before the present one.
class TrackedLocation {
public:
    operator SceneLocationForAnalytics() const { return now_; }
    TrackedLocation& operator=(SceneLocationForAnalytics location) {
        before_ = std::exchange(now_, location);
        return *this;
    }
    SceneLocationForAnalytics Previous() const { return before_; }

private:
    SceneLocationForAnalytics now_ = SceneLocationForAnalytics::home, before_ = SceneLocationForAnalytics::home;
};

// Opens and closes screens and popups for the whole game, whichever way they are built: as scenes of the scene stack,
// or as views of the view framework.
//
//     SceneManager::OpenScene(Scenes::ResultUI);
//     SceneManager::OpenPopup(Scenes::MessageBoxPopupNew, question);
//
// Before there is a scene stack, it only keeps its books.
class SceneManager : public MonoSingleton<SceneManager> {
public:
    // --- screens
    static void OpenScene(Scenes scene, engine::Any data = {}, bool playAnm = false, bool force = false,
                          SSCallBackDelegate onLoaded = {});
    // The same without detours: the menu opens screens by it.
    static void OpenSceneNormal(Scenes scene, engine::Any data = {}, bool playAnm = false, bool force = false,
                                SSCallBackDelegate onLoaded = {});
    static void OnProgressChangeScene(Scenes scene, engine::Any data = {}, SSCallBackDelegate onLoaded = {});
    static void LoadMenu(Scenes scene, engine::Any data, SSCallBackDelegate onLoaded = {},
                         SSCallBackDelegate onMenuLoaded = {});
    static void LoadMenu() { LoadMenuFirst({}); }
    static void LoadMenuFirst(SSCallBackDelegate onActive);
    static void SetSmoothChangeToMainGame();
    static void SetSmoothChangeToMainGameRepLay();
    static Scenes CurrentScene();
    static bool IsLeaving() { return Instance().next_.has_value(); }  // another screen has been asked for
    static bool IsPlayScene();                                        // one of the scenes in which a song is played
    static bool IsPlayNext();                                         // one of them was asked for, or stays
    static void RegisterSVRoot(std::string_view currentTypeName);     // the player is in this view now

    // --- popups. Whoever waits for one to close asks first whether it has opened.
    static engine::Task<PopupAnswer> OpenPopup(Scenes popup, engine::Any data = {});
    static engine::Task<PopupAnswer> OpenPopupNoShield(Scenes popup, engine::Any data = {});
    static void OpenScreen(Scenes screen, engine::Any data = {});  // a view's; does nothing for a scene
    // False when that is no view.
    static bool LoadPopupWithStateView(Scenes popup, engine::Any data = {});
    static bool LoadScreenWithStateView(Scenes screen, engine::Any data = {});
    static void CloseScene();  // the top popup, or an added screen
    static void ClosePopupWithName(const std::string& name);
    static void CloseAllPopup();
    static bool IsPopUpShow() { return Instance().popUpActive > 0; }
    static bool HasPopup();

    // --- the loading overlay: taps and the back key wait
    static void SetLoadingVisible(bool isActive, float timeOut = 0, NoParamCallback callback = {},
                                  bool isLockScene = false);
    static bool GetIsLoadingShield();

    // --- the menu's bars
    static void Initialize();  // when the game starts, and when it tries again
    static void RegisterMenu(engine::Ref<IMenuScene> menu);
    static void SetMenuState(MainMenuState state);
    static void SetMenuBtn(int typeSceneMerge);
    static void SwitchTabMenu(bool isSonglist);
    static void SwitchTabMenu(int type);
    static void ChangeStateMenuForScene(Scenes scene, MainMenuState state);

    static void KeyBackCall();  // what the back key does unless a screen knows better
    static void QuitGame();     // asks first

    // --- popups that wait for a quiet moment
    static void RegisterPopupFlowShow(Scenes scene, StackPopUpShowFlow flow, engine::Any data = {},
                                      engine::Delegate<void()> callback = {});
    static void RemovePopupFlowShow(Scenes popup) { Instance().popupFlow_.Remove(popup); }
    static bool ShowPopUpWithFlow();
    static void CompletedPopupFlow(StackPopUpShowFlow popupStack);
    static void SavePopupFlow(bool pauseStatus);

    TrackedLocation SceneLocation;
    Scenes BeforeScene = Scenes::IntroScene;
    engine::Event<Scenes> onSceneChange;  // another screen comes
    bool needAds = false;
    bool checkedShowGift = false;
    bool activeOnboardingControll = false;
    bool fromPopular = false;
    bool blockBackBtn = false;
    int popUpActive = 0;  // how many popups are open

    DESCRIBED(SceneManager)

private:
    void OnAppPaused() override { SavePopupFlow(true); }
    void OnSceneOpened(const std::string& sceneName);
    void OnScreenFailed(const std::string& sceneName);
    static void ChangeScene(Scenes scene, engine::Any data, bool playAnm, SSCallBackDelegate onLoaded);

    engine::Routine ChangeAfter(double seconds, Scenes scene, engine::Any data, SSCallBackDelegate onLoaded);
    engine::Routine ChangeToPlay(engine::Any data);
    engine::Task<PopupAnswer> OpenOnStack(Scenes popup, engine::Any data, bool hasShield);

    Scenes currentScene_ = Scenes::IntroScene;
    std::optional<Scenes> next_;  // while the current one is being left
    engine::Ref<IMenuScene> mainMenu_;
    std::map<std::string, MainMenuState> menuStateByScene_;
    PopupFlow popupFlow_;
};

}  // namespace game
