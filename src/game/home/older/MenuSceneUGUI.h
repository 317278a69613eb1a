#pragma once
#include "engine/scene/Entity.h"
#include "game/app/IMenuScene.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"

namespace engine {
class Graphic;
class Label;
}  // namespace engine

namespace game {

class AnimMenuControll;
class MenuBtnControll;
class MenuButtonBarX;

// The menu layer, scene MainMenu_OP3. Every screen that follows a play is opened by it, a moment after it has
// started. It also holds the bars of the older tab host, which stay hidden unless a scene shows them.
class MenuSceneUGUI : public SSController, public IMenuScene {
public:
    engine::Ref<engine::Graphic> BGSmooth;
    engine::Ref<engine::Entity> smoothScene;  // covers the way into a play
    engine::Ref<engine::Label> lblcoinAnim, lbLife2, lbLifeCountdown2, lbDiamond, lbCoin;
    engine::Ref<engine::Entity> goLifeCountdown2;
    engine::Ref<MenuBtnControll> btnSonglistConl, btnSocialConl;
    engine::Ref<MenuButtonBarX> MenuBarX;
    engine::Ref<engine::Entity> diamondAnm, coinAnm, lifeAnm2;  // pulse with their counters
    engine::Ref<engine::Entity> topbar, botbar, paneleffect;
    engine::Ref<AnimMenuControll> menuAnimator;
    std::vector<engine::Ref<engine::Entity>> listWinParticle;
    MainMenuState currentState = MainMenuState::None;

    void OnSet(const engine::Any& data) override;  // IMenuScene::Data
    void OnEnableFS() override;

    void SetMenuState(MainMenuState nextState) override;
    void SetMenuBtn(int typeSceneMerge) override;
    void SwitchTab(bool isSonglist) override;
    void SwitchTab(int type) override { SwitchTab(type != static_cast<int>(MergeSceneType::SOCIAL)); }
    void UpdateTopBarUI();
    static std::string_view GetStateMenuTrigger(MainMenuState state);

    // --- for scenes to bind
    void RegisterEvent();
    void UnRegisterEvent() { messages_.Clear(); }
    void OpenLivePopup() const;
    void OpenCoinPopup() const;
    void OpenDiamondPopup() const;
    void ChangeToMainGame() { Start(OpenPlay({})); }
    void ChangeToMainGameReplay() { Start(OpenPlay("replay")); }
    void waitActiveMenu() const;
    void DelayedDisable(float delay);

    DESCRIBED(MenuSceneUGUI, BGSmooth, smoothScene, lblcoinAnim, lbLife2, lbLifeCountdown2, lbDiamond, lbCoin,
              goLifeCountdown2, btnSonglistConl, btnSocialConl, MenuBarX, diamondAnm, coinAnm, lifeAnm2, topbar, botbar,
              paneleffect, menuAnimator, listWinParticle, RegisterEvent, UnRegisterEvent, OpenLivePopup, OpenCoinPopup,
              OpenDiamondPopup, ChangeToMainGame, ChangeToMainGameReplay, waitActiveMenu, DelayedDisable)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    engine::Routine OpenNextScene(Data next);
    engine::Routine OpenPlay(engine::Any data);
    engine::Routine RaiseCoinGain(int from, int to);
    void ShowBalances() const;
    void PlayKeptDiamonds();
    void OnDiamondChanged(const Message& message);
    void OnDiamondsKeptBack(const Message& message);
    void OnCoinChanged(const Message&);
    void OnTimeLifeCountDown(const Message& message);

    int diamondDelayShowAmount = 0, oldDiamond = 0;
    std::optional<engine::Vec3> cachePoslblCoin;
    MessageSubscriptions messages_;
};

}  // namespace game
