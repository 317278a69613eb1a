#pragma once
#include "engine/time/Task.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/screen/ReviveScreenState.h"

namespace engine {
class Animator;
class Button;
class Canvas;
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

class IInGameReplayCondition;
class ReviveTileUI;
class SignalBus;
class VisualState;
struct TilesetAppliedSignal;

enum class ReviveIntroType : std::uint8_t { IntroV1 = 0, IntroV2 = 1, IntroV3 = 2 };
DESCRIBED_ENUM(ReviveIntroType, IntroV1, IntroV2, IntroV3)

// Offers the way back into a lost play: the moon sinks while the player thinks about it, and a tap on the lit tile
// raises it again, for coins or for a video. Taps elsewhere let it sink faster. A live event may bring a popup that
// asks in its place.
class ReviveScreenUI : public engine::Component, public Injected<ReviveScreenUI> {
public:
    ReviveIntroType introType = ReviveIntroType::IntroV1;
    engine::Ref<engine::Canvas> canvas;
    int sortingOrder = 0;                    // of the canvas, among what the field shows
    engine::Ref<engine::Animator> animator;  // its intro ends with OnIntroAnimationFinished
    engine::Ref<engine::Entity> rootContent, reviveContent, reviveBackground;
    engine::Ref<ReviveTileUI> reviveTile;
    engine::Ref<engine::Entity> songRaceFreeReviveObject, reviveAdsIcon;
    engine::Ref<engine::Button> buttonReplay;
    engine::Ref<engine::Particles> onLoseParticle, onReviveParticle;
    engine::Ref<VisualState> mascotAreaVS;  // a state for each lane, and one for a tile in the middle
    engine::Ref<engine::Entity> mascotObjectRoot, lightObject;
    engine::Ref<engine::Entity> moon;  // the theme's own moon, hidden while the clock's moon is seen

    void Construct(Container& resolver, SignalBus* signalBus, std::vector<IInGameReplayCondition*> replayConditions);
    void OnIntroAnimationFinished();
    void OnButtonReviveAdsClicked();
    void EventTrigger_OnBackgroundClick();
    void OnLeaveClick();  // the same as waiting for the end of the countdown
    void OnclickButtonReplayInGame() { ResetReviveUIState(); }
    ReviveScreenState State() const { return screenState_; }

    DESCRIBED(ReviveScreenUI, (introType, "ReviveIntroType"), canvas, sortingOrder, animator, rootContent,
              reviveContent, reviveBackground, reviveTile, songRaceFreeReviveObject, reviveAdsIcon, buttonReplay,
              onLoseParticle, onReviveParticle, mascotAreaVS, mascotObjectRoot, lightObject, moon,
              OnIntroAnimationFinished, EventTrigger_OnBackgroundClick, OnLeaveClick)

private:
    void OnCreated() override;
    void SubscribeEvents();
    engine::Task<> OverrideReviveScreenForEvent();
    void OnTileSetApplied(const TilesetAppliedSignal& signal);
    engine::Routine UpdateReviveTileSize(engine::Ref<engine::SpriteRenderer> model);

    void OnGameLose(const PlayerFailSignal& signal);
    void OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal& signal);
    void OnCameraLoseProgressComplete(const CameraLoseProgressCompleteSignal&);
    void ShowReviveTile() const;
    void SetupElementsPosition() const;
    engine::Routine ShowReplayButtonWithDelay(float seconds);

    void OnCurrencyChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change);
    void OnReviveSuccessful(const ReviveSignal&);
    void OnAdsReviveTimedOut(const ReviveTimeOutSignal&);
    void ResetReviveUIState();
    void ShowReviveContent(bool show);
    void HideReplayButton() const;
    engine::Vec3 OnCanvas(engine::Vec3 onField) const;
    engine::Vec3 OnPerfectLine(float x) const;

    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    std::vector<IInGameReplayCondition*> replayConditions_;
    SubscriptionBag subscriptions_;
    ReviveScreenState screenState_ = ReviveScreenState::Idle;
    ShowReviveAdsPopupSignal offer_;  // empty while none is open
    engine::Ref<TileBase> cacheLowestTile_;
    bool isFieldBack_ = false;  // since the play was lost
    engine::Started replayButtonDelay_;
};

}  // namespace game
