#include "game/session/losing/screen/ReviveScreenUI.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Button.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventService.h"
#include "game/session/SessionSignals.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/replay/ReplayConditions.h"
#include "game/session/losing/screen/GameplayRevivePopup.h"
#include "game/session/losing/screen/ReviveTileUI.h"
#include "game/session/losing/screen/ReviveWithCoins.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr float kUntilReplay = 1.2f;  // seconds
constexpr std::array kIntroTriggers{"IntroV1", "IntroV2", "IntroV3_Left"};
constexpr int MASCOT_CENTER_VISUAL_STATE_INDEX = 5;

// By where the tile stands: one over several lanes does so between two of them, and counts as the inner one.
int MascotPlaceBeside(const TileBase* tile) {
    const float x = tile ? tile->Position().x / GamePlayCore::Instance().tileSizeX : 0;  // lanes from the middle
    if (std::abs(x) < 0.25f) return MASCOT_CENTER_VISUAL_STATE_INDEX;
    if (std::abs(x) < 1.25f) return x < 0 ? 1 : 2;
    return x < 0 ? 0 : 3;
}

}  // namespace

// --- setting up

void ReviveScreenUI::Construct(Container& resolver, SignalBus* signalBus,
                               std::vector<IInGameReplayCondition*> replayConditions) {
    resolver_ = &resolver;
    signalBus_ = signalBus;
    replayConditions_ = std::move(replayConditions);
}

void ReviveScreenUI::OnCreated() {
    ShowReviveContent(false);
    if (!signalBus_ || !Revival::IsOfferedOnScreen()) return;
    reviveTile->SetButtonClickCallback({this, &ReviveScreenUI::OnButtonReviveAdsClicked});
    buttonReplay->clicked += {this, &ReviveScreenUI::OnclickButtonReplayInGame};
    SubscribeEvents();
    if (EventService::Instance().HasRevivePopupOverride(EventService::GetEventName())) OverrideReviveScreenForEvent();
}

void ReviveScreenUI::SubscribeEvents() {
    const auto hear = [this]<class Signal>(void (ReviveScreenUI::*handler)(const Signal&)) {
        subscriptions_.Add(signalBus_->Subscribe<Signal>({this, handler}));
    };
    hear(&ReviveScreenUI::OnTileSetApplied);
    hear(&ReviveScreenUI::OnGameLose);
    hear(&ReviveScreenUI::OnShowReviveAdsPopup);
    hear(&ReviveScreenUI::OnCameraLoseProgressComplete);
    hear(&ReviveScreenUI::OnReviveSuccessful);
    hear(&ReviveScreenUI::OnAdsReviveTimedOut);
    if (resolver_->TryResolve<CurrencyService<CurrencyType>>()) hear(&ReviveScreenUI::OnCurrencyChanged);
}

// The screen steps back only once the popup is there: somebody has to ask.
engine::Task<> ReviveScreenUI::OverrideReviveScreenForEvent() {
    const auto popup = co_await EventService::LoadRevivePopupTemplateAsync(EventService::GetEventName(), LifeToken());
    if (!popup) co_return;
    rootContent->SetActive(false);
    resolver_->Instantiate(popup->Owner().Root(), &Owner());
    canvas->sortingOrder = sortingOrder;
    subscriptions_.Dispose();
    SetEnabled(false);
}

void ReviveScreenUI::OnTileSetApplied(const TilesetAppliedSignal& signal) {
    reviveTile->reviveWithCoins->Init();
    if (!signal.TileStart) return;
    reviveTile->UpdateTileVisuals(signal.TileStart->sprite->sprite);
    Start(UpdateReviveTileSize(signal.TileStart->sprite));
}

engine::Routine ReviveScreenUI::UpdateReviveTileSize(engine::Ref<engine::SpriteRenderer> model) {
    co_await engine::NextFrame();
    if (!model) co_return;
    const engine::Bounds bounds = model->WorldBounds();
    const auto local = [this](engine::Vec3 corner) { return engine::Vec2(Owner().ToLocal(OnCanvas(corner))); };
    reviveTile->UpdateTileSize(glm::abs(local(bounds.Max()) - local(bounds.Min())));
}

// --- the offer

void ReviveScreenUI::OnGameLose(const PlayerFailSignal& signal) {
    isFieldBack_ = false;
    canvas->sortingOrder = sortingOrder;
    onLoseParticle->Owner().SetPosition(OnPerfectLine(signal.TileLosePosition.x));
    onLoseParticle->Restart();
    reviveTile->ToggleActiveState(false);
    reviveTile->UpdateState();
}

void ReviveScreenUI::OnShowReviveAdsPopup(const ShowReviveAdsPopupSignal& signal) {
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::revive;
    offer_ = signal;
    cacheLowestTile_ = signal.LowestTile ? signal.LowestTile : signal.TileFail;
    screenState_ = ReviveScreenState::CountDown;
    ShowReviveContent(true);
    reviveTile->ResetCountdown();
    SetupElementsPosition();
    mascotAreaVS->Owner().SetActive(true);
    mascotAreaVS->SetState(MascotPlaceBeside(cacheLowestTile_.Get()), true);
    songRaceFreeReviveObject->SetActive(Revival::IsFreeInSongRace());
    reviveAdsIcon->SetActive(!Revival::IsFreeInSongRace());
    animator->SetEnabled(true);
    animator->ResetTrigger("Idle");  // the trigger may still be set from before the animator was switched off
    animator->SetTrigger(kIntroTriggers.at(static_cast<std::size_t>(introType)));
    if (isFieldBack_ || !signal.LowestTile) ShowReviveTile();
}

// The field may be back before the offer comes or after it; the tile appears when both are there.
void ReviveScreenUI::OnCameraLoseProgressComplete(const CameraLoseProgressCompleteSignal&) {
    isFieldBack_ = true;
    if (screenState_ != ReviveScreenState::Idle) ShowReviveTile();
}

void ReviveScreenUI::ShowReviveTile() const {
    const engine::Vec3 place = OnPerfectLine(cacheLowestTile_ ? cacheLowestTile_->Position().x : 0);
    reviveTile->Owner().SetPosition(place);
    onReviveParticle->Owner().SetPosition(place);
    reviveTile->ToggleActiveState(true);
}

void ReviveScreenUI::SetupElementsPosition() const {
    const engine::Vec3 middle = OnPerfectLine(GamePlayCore::Instance().perfectLine->Position().x);
    mascotObjectRoot->SetPosition(middle);
    lightObject->SetPosition(middle);
}

engine::Vec3 ReviveScreenUI::OnCanvas(engine::Vec3 onField) const {
    canvas->Fit();  // the camera may have moved in this frame
    return canvas->ToWorld(engine::Vec2(GamePlayCore::Instance().cam->WorldToScreen(onField)));
}

engine::Vec3 ReviveScreenUI::OnPerfectLine(float x) const {
    return OnCanvas({x, GamePlayCore::Instance().perfectLine->Position().y, 0});
}

void ReviveScreenUI::ShowReviveContent(bool show) {
    reviveContent->SetActive(show);
    reviveBackground->SetActive(show);
    if (!moon) moon = engine::TheWorld().Find("NightMoon");  // not every theme has one
    if (moon) moon->SetActive(!show);
    HideReplayButton();
    if (!show) offer_ = {};
    else if (!replayConditions_.empty() &&
             std::ranges::all_of(replayConditions_, &IInGameReplayCondition::CanShowReplay))
        replayButtonDelay_ = Start(ShowReplayButtonWithDelay(kUntilReplay));
}

engine::Routine ReviveScreenUI::ShowReplayButtonWithDelay(float seconds) {
    co_await engine::Seconds(seconds);
    buttonReplay->Owner().SetActive(true);
}

void ReviveScreenUI::HideReplayButton() const {
    replayButtonDelay_.End();
    buttonReplay->Owner().SetActive(false);
}

void ReviveScreenUI::OnIntroAnimationFinished() {
    if (screenState_ == ReviveScreenState::CountDown) reviveTile->StartReviveCountdown();
}

// --- the answer

// After a video that brought nothing the time stands still, until such a tap.
void ReviveScreenUI::EventTrigger_OnBackgroundClick() {
    if (screenState_ == ReviveScreenState::WaitRewardAds) reviveTile->StartReviveCountdown();
    if (screenState_ == ReviveScreenState::CountDown) {
        reviveTile->UpdateReviveTime(-ConfigManager::Instance().GameConfigsFrb().reduceTimeContinue);
    }
}

void ReviveScreenUI::OnButtonReviveAdsClicked() {
    if (screenState_ == ReviveScreenState::Idle) return;
    screenState_ = ReviveScreenState::WaitRewardAds;
    reviveTile->StopCountdown();
    offer_.OnReviveAdsTrigger();
    Revival::LogOption("revive");
}

void ReviveScreenUI::OnLeaveClick() {
    if (screenState_ != ReviveScreenState::Idle) reviveTile->ReviveTimeOut();
}

// It is paid for: nothing else can be chosen while the coins fly.
void ReviveScreenUI::OnCurrencyChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change) {
    if (change.ChangedAmount > 0 || change.ModifyContext.ModifyReason != ReviveWithCoins::CURRENCY_MODIFY_REASON)
        return;
    screenState_ = ReviveScreenState::Idle;
    reviveTile->StopCountdown();
    animator->SetEnabled(false);
    mascotAreaVS->Owner().SetActive(false);
    HideReplayButton();
}

void ReviveScreenUI::OnReviveSuccessful(const ReviveSignal&) {
    if (reviveContent->OwnActive()) onReviveParticle->Restart();
    ResetReviveUIState();
}

void ReviveScreenUI::OnAdsReviveTimedOut(const ReviveTimeOutSignal&) {
    const engine::Delegate<void()> endPlay = offer_.OnTimeOutRevive;
    ResetReviveUIState();
    if (endPlay) endPlay();
    Revival::LogOption("result_screen");
}

void ReviveScreenUI::ResetReviveUIState() {
    screenState_ = ReviveScreenState::Idle;
    reviveTile->StopCountdown();
    animator->SetTrigger("Idle");
    ShowReviveContent(false);
}

}  // namespace game
