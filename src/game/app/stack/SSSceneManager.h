#pragma once
#include "engine/scene/Entity.h"
#include "game/app/stack/SSController.h"
#include "game/app/stack/SSMotion.h"

namespace game {

class SV_Root;

enum class UIType : int { uGUI = 0, nGUI = 1 };  // nGUI: scenes stand side by side in the world
DESCRIBED_ENUM(UIType, uGUI, nGUI)

// Owns every screen and popup. Each is a scene whose root has an SSRoot, with an SSController on it or below.
//
// Screens stand in stacks, one for each bottom screen, so that whoever comes back to one finds what was on top of it.
// Popups stand above the current screen. Opening and closing wait for each other; what cannot be opened says why in the
// log, and the next one has its turn.
class SSSceneManager : public engine::Component {
public:
    static constexpr int DEPTH_DISTANCE = 10;   // between the cameras and canvases of two popups
    static constexpr int SHIELD_TOP_INDEX = 9;  // the layer of the loading overlay
    static SSSceneManager* Instance();          // null before the scene ScenesManager is there

    // --- from data
    UIType m_UIType = UIType::uGUI;
    std::string m_LoadingSceneName;  // holds the loading overlay
    std::string m_FirstSceneName, m_HomeSceneName;
    engine::Color m_DefaultShieldColor{0, 0, 0, 0.25f};
    int m_SceneDistance = 10;
    bool m_IsLoadAsync = false;
    bool m_ClearOnLoad = false;                       // the old screen goes before the new one is loaded
    bool m_IsAllAdditive = true;                      // false: a scene of the next list replaces all others
    std::vector<std::string> m_NotAdditiveSceneList;  // these are never kept for later, either
    std::vector<std::string> m_DontDestroySceneList;  // never closed
    engine::Ref<engine::Entity> shieldTemplate;       // a canvas with one picture

    engine::Event<const std::string&> onScreenStartChange, onSceneFocus;
    engine::Event<const std::string&> onScreenFailed;  // it could not be opened; the one before is still there

    // --- opening. Each has its turn when all before it are done. `data` goes to OnSet.
    virtual void Screen(std::string sceneName, engine::Any data = {}, SSCallBackDelegate onActive = {},
                        SSCallBackDelegate onDeactive = {});
    virtual void AddScreen(std::string sceneName, engine::Any data = {}, SSCallBackDelegate onActive = {},
                           SSCallBackDelegate onDeactive = {});
    // These answer, once the popup has come, whether it is there.
    virtual engine::Task<bool> PopUp(std::string sceneName, engine::Any data = {}, SSCallBackDelegate onActive = {},
                                     SSCallBackDelegate onDeactive = {});
    virtual engine::Task<bool> PopUpNoShield(std::string sceneName, engine::Any data = {},
                                             SSCallBackDelegate onActive = {}, SSCallBackDelegate onDeactive = {});
    // The menu bars stand between screens and popups, in no stack.
    virtual void LoadMenu(std::string sceneName, engine::Any data = {}, SSCallBackDelegate onActive = {},
                          SSCallBackDelegate onDeactive = {});
    virtual void LoadMenu2(std::string sceneName, engine::Any data = {}, SSCallBackDelegate onActive = {},
                           SSCallBackDelegate onDeactive = {});
    // Opens the current stack's bottom screen anew, alone.
    virtual void Reset(engine::Any data = {}, SSCallBackDelegate onActive = {}, SSCallBackDelegate onDeactive = {});
    virtual void GoHome();
    void BackToScreen();                       // to the bottom screen of the current stack
    void PreLoadScene(std::string sceneName);  // so that it opens at once later

    // --- closing
    virtual void Close(bool immediate = false, NoParamCallback callback = {});  // the top popup, or an added screen
    virtual void ClosePopupWithName(std::string name, bool immediate = false, NoParamCallback callback = {});
    void CloseAllPopupok();  // at once

    // --- forgetting what is kept
    void DestroyInactiveScenes(const std::vector<std::string>& exceptList = {});
    void DestroyScenesFrom(const std::string& sceneName);  // and those above it in its stack
    void DestroyScene(const std::string& sceneName);
    std::string DestroyCurrentStack();                     // answers its bottom screen
    std::string DestroyCurrentStackWithoutDestroyScene();  // its top screen begins a stack of its own

    // --- asking
    int M_StackPopUp() const { return static_cast<int>(m_StackPopUp.size()); }
    bool M_IsBusy() const { return m_IsBusy; }
    bool M_CanClose() const { return m_CanClose; }  // the stack waits only for a popup to be closed
    engine::Entity* SceneRoot() const { return m_Scenes.Get(); }
    engine::Entity* GetRoot(const std::string& name);
    SSController* GetController(const std::string& name);
    template <class T>
    T* GetLoadedSceneController(const std::string& name) {  // only one that is on the root itself
        const engine::Entity* root = GetRoot(name);
        return root ? root->Get<T>() : nullptr;
    }
    SSController* NextToClose();  // the controller of the top popup or added screen
    bool IsSceneActive(const std::string& name);
    bool IsSceneInAnyStack(const std::string& name) const;
    std::string TopScene() const;  // popup or screen, empty without any

    // --- music, and the menu
    void SetGlobalBgm(std::string bgmName) { m_GlobalBgm = std::move(bgmName); }  // goes before that of scenes
    void ClearGlobalBgm() { m_GlobalBgm.clear(); }
    void ShowMenu() const;
    void HideMenu() const;

    // --- layers: each has ten cameras and canvases. See SceneLayers.cpp for who stands where.
    void SetPosition(engine::Entity& root, int slot) const;
    static void SetCameras(engine::Entity& root, float layer);
    static void SetCanvases(engine::Entity& root, float layer, bool shouldChangeCanvasOrder);

    static void MoveAnimTransformPosition(SSMotion& motion, float x);
    static void BringAnimationToVeryFar(engine::Entity& root);  // out of sight until its motion begins

    // --- shields dim and lock what lies behind a popup
    void ShieldOn(int index) { ShieldOn(index, m_DefaultShieldColor); }
    void ShieldOn(int index, engine::Color color);
    void ShieldOff(int index);
    bool IsShieldActive(int index) const;
    void ShieldTopOn(float alpha);  // above all popups
    void ShieldTopOff() const;

    // --- the loading overlay stands above all. It is up until it was hidden as often as shown.
    void ShowLoading(float alpha, float timeOut, NoParamCallback callBack = {}, float delay = 0,
                     bool isLockScene = false);
    void HideLoading(bool isForceHide = false);
    bool GetIsLoadingShield() const { return loandingShield; }

    DESCRIBED(SSSceneManager, m_UIType, m_LoadingSceneName, m_FirstSceneName, m_HomeSceneName, m_DefaultShieldColor,
              m_SceneDistance, m_IsLoadAsync, m_ClearOnLoad, m_IsAllAdditive, m_NotAdditiveSceneList,
              m_DontDestroySceneList, shieldTemplate)

protected:
    virtual void CreateLoadingsThenLoadFirstScene();
    virtual void Quit();
    virtual void PlayBGM(const std::string& /*bgmName*/) {}
    virtual void StopBGM() {}
    virtual void OnSceneLoad(engine::Entity& /*root*/) {}
    virtual void OnSceneUnload(engine::Entity& /*root*/) {}
    virtual void OnAnimationFinish(const std::string& /*sceneName*/) {}
    virtual void OnFirstSceneLoad();
    void OnCreated() override;
    void OnFrame() override;  // the back key
    void OnDestroyed() override;

private:
    using Stack = std::vector<std::string>;  // the top last
    struct Popup {
        std::string name;
        int level;  // from 1; the shield below it has the number before
        bool hasShield;
    };
    struct Opening {
        std::string name;
        engine::Any data;
        SSCallBackDelegate onActive, onDeactive;
    };
    enum class Motion : bool { None, Full };

    bool IsPopupAbove(const SV_Root& views);
    engine::Routine InTurn(engine::Routine work);  // runs after all that was asked for before
    engine::Routine Busy(engine::Routine work);    // lets the next one begin, however this one ends
    engine::Task<bool> LoadOrActive(Opening what);
    engine::Task<bool> CmOpen(Opening what, int slot, float layer, Motion motion, std::string curBgm,
                              NoParamCallback onLoaded = {});
    engine::Routine CmClose(std::string name, Motion motion, bool forceDontDestroy = false);
    engine::Routine IEPlayAnimation(std::string name, AnimType type);

    engine::Routine OpenScreen(Opening what);
    bool CheckScreen(const std::string& name);
    void HideAll(Stack& stack);
    engine::Routine IEAddScreen(Opening what);
    engine::Routine CoverScreen(std::string name);
    engine::Task<bool> QueuePopUp(Opening what, bool hasShield);
    engine::Routine IEPopUp(Opening what, bool hasShield);
    engine::Routine IELoadMenu(Opening what);
    engine::Routine IEReset(Opening what);
    engine::Routine IEBackToScreen();

    void StartClosing(engine::Routine work);
    engine::Routine IEClose(Motion motion, NoParamCallback callback);
    engine::Routine IEClosePopup(std::string name, Motion motion, NoParamCallback callback);
    engine::Routine CloseOnePopup(std::size_t place, Motion motion, NoParamCallback callback);
    engine::Routine CloseTopScreen(Motion motion, NoParamCallback callback);
    engine::Routine ReturnToScreen(std::string name, Motion motion);

    engine::Entity* CreateShield(int index);
    void DropHighestShield();
    void CreateLoadingTop(engine::Entity& root);
    void Adopt(const std::string& name, engine::Entity& root);
    void ActiveScene(const std::string& name, SSCallBackDelegate onActive, SSCallBackDelegate onDeactive);
    void ActiveScene(const std::string& name);
    void DeactiveScene(const std::string& name);
    void FocusOnShow(const std::string& name, const std::string& curBgm);
    void FocusOnReturn(const std::string& name);
    void SetFocus(const std::string& name, bool isFocus);
    std::string BgmOf(const std::string& name);
    bool IsAdditive(const std::string& name) const;
    Stack* StackOf(const std::string& name);
    bool IsPopup(const std::string& name) const;
    void Call(SSController* controller, const char* hook, engine::FunctionRef<void(SSController&)> call) const;
    engine::Routine IELoadingTimeOut(float seconds, NoParamCallback callBack);

    std::vector<Popup> m_StackPopUp;
    std::shared_ptr<Stack> m_CurrentStackScreen = std::make_shared<Stack>();
    std::map<std::string, std::shared_ptr<Stack>> m_DictScreen;  // by bottom screen
    std::map<std::string, engine::Ref<engine::Entity>> m_DictAllScene;
    std::vector<engine::Ref<engine::Entity>> m_ListShield;
    engine::Ref<engine::Entity> m_Scenes, m_Shields, m_Menu, m_ShieldTop, m_LoadingTop;
    std::vector<engine::Started> loadingTimeOuts_;
    double lastPopupKey_ = -1;  // when a popup last got the back key, in real seconds
    int m_LoadingCount = 0;
    bool m_IsBusy = false;
    bool m_CanClose = false;
    bool loandingShield = false;
    std::string m_GlobalBgm;
};

}  // namespace game
