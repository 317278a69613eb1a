#pragma once
#include "game/ads/VideoFailureWatch.h"
#include "game/app/stack/SSController.h"
#include "game/kit/signals/Listening.h"
#include "game/session/losing/popup/ProgressLose.h"

namespace engine {
class AudioSource;
class Label;
}  // namespace engine

namespace game {

class MainGameSceneControllerSyncOp3;
class ReviveCountdown;
class VisualState;
struct Message;

// Asks over a lost play whether it shall go on, for a video or for diamonds, and answers once. A/B tests say how it
// looks and what ends it. It is opened with a ProgressLose, or with the controller of the older play scene.
class ContinuePopUpAB_Apr1 : public SSController, protected Listening {
public:
    static constexpr const char* kOpeningsKey = "force_show_reward_revive_count";  // a preference

    // Kept for the whole run of the game.
    struct Statics {
        int numClickAds = 0, reviveTimesEachSession = 0;
        bool isActivePopup = false;
    };
    static Statics& Shared();
    static engine::Event<engine::Vec2, engine::Vec2>& OnShowPopup();  // where revive tile and camera are
    static engine::Event<>& OnContinueForVip();                       // a play goes on for free
    static bool IsActiveABReviveTile();
    static bool ConditionEventContinueShow();  // a beginner has asked for their first video

    engine::Ref<VisualState> visualState;  // the layout: "Tile", or the state named here:
    std::string stateNormal;
    engine::Ref<VisualState> continueVState;  // which button is seen
    std::string rewardedState, diamondState, freeState;
    engine::Ref<ReviveCountdown> countdown;
    engine::Ref<engine::AudioSource> auEffect;  // rises while the time runs out
    engine::Ref<engine::Label> priceText;
    engine::Ref<engine::Entity> background;  // takes the taps beside the buttons, unless the revive tile does

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void BackgroundTap();
    void OnClose_Click();
    void ShowVideoReward();
    void ReviveTileShowVideoReward();  // or without one, while a prize of the song race lasts
    void ContinueGame();               // for diamonds
    void OnRestartBtnClicked();

    DESCRIBED(ContinuePopUpAB_Apr1, visualState, stateNormal, continueVState, rewardedState, diamondState, freeState,
              countdown, auEffect, priceText, background, BackgroundTap, OnClose_Click, ReviveTileShowVideoReward,
              ContinueGame, OnRestartBtnClicked)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void InitPriceForContinue();
    void ChooseLayout();
    void WireReviveTile(ReviveTile& tile);
    void CountDownTime(float delay = 0) const;
    void StopCountdown() const;
    void OnCountdownChanged(float part) const;
    void CheckFinishGame();
    void FinishGame();

    const std::string& Offer() const;
    bool CanForceShowReward() const;
    void ShowVideoRewardSuccess(const Message&);
    void OnVideoFailed();
    void ContinueForFree();
    void Answer(bool isContinue);

    ProgressLose progress_;
    engine::Ref<MainGameSceneControllerSyncOp3> maingame_;
    VideoFailureWatch video_;
    int numContinue_ = 0;
    int priceToContinue_ = 0;  // diamonds
    int rewardShowFailedCount_ = 0;
    float addTimeReduce_ = 0;   // seconds that the last tap beside the buttons took
    bool continueTap_ = false;  // a video is on its way
    bool isAnswered_ = true;    // the popup is still seen for a moment after the answer
};

}  // namespace game
