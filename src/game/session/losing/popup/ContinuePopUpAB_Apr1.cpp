#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/sound/AudioSource.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/IDFAHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/ActionPhraseSoundSO.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/FreeRevives.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/MainGameSceneControllerSyncOp3.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/log/LogActionService.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveCountdown.h"
#include "game/session/losing/popup/ReviveTile.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

using Popup = ContinuePopUpAB_Apr1;
using Revival::kSongMode;

constexpr float kUntilCountdown = 0.2f;  // seconds
constexpr float kHighestPitch = 1.4f;
constexpr std::array kRewards{MessageBusType::RewardForContinueGame, MessageBusType::RewardForExtraRevivePackage};

engine::PerRun<Popup::Statics> statics;
engine::PerRun<engine::Event<engine::Vec2, engine::Vec2>> shown;
engine::PerRun<engine::Event<>> continuedForFree;

const GameConfigFirebase& Config() { return ConfigManager::Instance().GameConfigsFrb(); }
int OptionOf(std::string_view test) { return AbtestController::Instance().GetOptionAb(test); }

// A card, and no tile on the field.
bool HasNormalLayout() {
    const int option = OptionOf("AB_CONTINUE_V2");
    return option == 0 || option == 1;
}

}  // namespace

Popup::Statics& Popup::Shared() { return *statics; }
engine::Event<engine::Vec2, engine::Vec2>& Popup::OnShowPopup() { return *shown; }
engine::Event<>& Popup::OnContinueForVip() { return *continuedForFree; }
bool Popup::IsActiveABReviveTile() { return OptionOf("AB_CONTINUE_TILE") >= 0 && !HasNormalLayout(); }

// --- opening and closing

void Popup::OnCreated() {
    countdown->changed += {this, &Popup::OnCountdownChanged};
    countdown->ranOut += {this, &Popup::CheckFinishGame};
}

void Popup::OnEnabled() {
    SSController::OnEnabled();
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::revive;
    for (const auto reward : kRewards) Listen(reward, {this, &Popup::ShowVideoRewardSuccess});
}

void Popup::OnDisabled() {
    video_.End();
    Shared().isActivePopup = false;
    StopListening();
}

void Popup::OnSet(const engine::Any& data) {
    ++Shared().reviveTimesEachSession;
    maingame_ = data.Find<MainGameSceneControllerSyncOp3>();
    progress_ = data.Or(ProgressLose());
    numContinue_ = maingame_ ? maingame_->NumContinue() : progress_.numContinue;
    if (!maingame_) TheCounter().continue_count = numContinue_;
    InitPriceForContinue();
    Shared().isActivePopup = true;
}

void Popup::InitPriceForContinue() {
    rewardShowFailedCount_ = 0;
    addTimeReduce_ = 0;
    isAnswered_ = continueTap_ = false;
    priceToContinue_ = Config().startingPriceToContinue * (numContinue_ + 1);
    ShowAmount(*priceText, priceToContinue_);
    ChooseLayout();
    continueVState->SetState(Offer());
    const bool isFree = Revival::HasFreeLeft();
    countdown->Reset(isFree ? 0 : Config().countdownTimeContinue);
    CountDownTime(isFree ? 0 : kUntilCountdown);
}

const std::string& Popup::Offer() const {
    if (Revival::IsFreeInSongRace()) return freeState;
    const HighValueUserConfig& rich = Config().highValueUserContinueConfig;
    const bool isRich =
        rich.isActive && PlayerDataService::Instance().GetRuby() >= std::max(rich.minDiamond, priceToContinue_);
    const bool isLateInTest = OptionOf("AB_CONTINUE_CIRCLE2") == 1 && numContinue_ > 1;
    return isRich || isLateInTest ? diamondState : rewardedState;
}

void Popup::ChooseLayout() {
    const bool isNormal = HasNormalLayout();
    const bool isOnTile = !isNormal && progress_.reviveTile;
    if (isOnTile) WireReviveTile(*progress_.reviveTile);
    background->SetActive(!isOnTile);
    visualState->SetState(isNormal ? stateNormal : "Tile");
}

void Popup::WireReviveTile(ReviveTile& tile) {
    const bool isFree = AreRevivesFree();
    tile.OnRestartClicked = {this, &Popup::OnRestartBtnClicked};
    tile.OnBGClicked = {this, &Popup::BackgroundTap};
    tile.OnClicked = {this, isFree ? &Popup::ContinueForFree : &Popup::ReviveTileShowVideoReward};
    if (isFree) tile.ShowAsFree();
}

void Popup::Answer(bool isContinue) {
    isAnswered_ = true;
    StopCountdown();
    video_.End();
    SceneManager::CloseScene();
    if (maingame_) isContinue ? maingame_->ContinueGame(false) : maingame_->EndGame();
    else if (progress_.callback) progress_.callback(isContinue);
}

// --- the time

void Popup::CountDownTime(float delay) const {
    countdown->Run(delay);
    if (!auEffect->Playing()) auEffect->Play();
}

void Popup::StopCountdown() const {
    countdown->Stop();
    auEffect->Stop();
}

void Popup::OnCountdownChanged(float part) const {
    if (progress_.reviveTile && IsActiveABReviveTile()) progress_.reviveTile->UpdateProgress(part);
    auEffect->SetPitch(std::lerp(kHighestPitch, 1.0f, part));
    const auto& ticking = Singleton::GameConfigManager().ActionPhraseSoundSO().SFXSound.ReviveCountDownSound;
    if (ticking && ticking->name == "Hearts") AudioEffectManager::Instance().UpdateReviveCountDownPitch(part);
}

// Each tap takes more of the time than the one before.
void Popup::BackgroundTap() {
    if (isAnswered_ || Revival::IsFreeInTutorial()) return;
    if (CanForceShowReward()) return ShowVideoReward();
    continueTap_ = false;
    addTimeReduce_ += Config().reduceTimeContinue;
    countdown->Shorten(addTimeReduce_);
    if (countdown->Left() > 0) CountDownTime();
    else CheckFinishGame();
}

void Popup::OnKeyBack() {
    const SSSceneManager* stack = SSSceneManager::Instance();
    if ((stack && stack->M_IsBusy()) || SceneManager::GetIsLoadingShield() || AdHelper::IsShowing()) return;
    BackgroundTap();
}

// In tests where the popup stays when the time is over, only this button closes it.
void Popup::OnClose_Click() {
    if (OptionOf("AB_CONTINUE_V2") == 0 && countdown->Left() > 0) BackgroundTap();
    else FinishGame();
}

void Popup::CheckFinishGame() {
    StopCountdown();
    if (OptionOf("AB_CONTINUE_NO_THANKS") < 0) FinishGame();
}

void Popup::FinishGame() {
    if (continueTap_ || isAnswered_ || (Revival::IsFreeInTutorial() && Config().revive_tutorial.enable)) return;
    if (CanForceShowReward()) return ShowVideoReward();
    Answer(false);
    AnalyticsHelper::LogAnalyticDic("Continue_Close", {});
}

// --- for a video

bool Popup::CanForceShowReward() const {
    if (rewardShowFailedCount_ > 0 || Revival::IsFreeInSongRace()) return false;
    const std::string openings = std::to_string(engine::ThePreferences().Int(kOpeningsKey));
    const std::string due = AbtestController::Instance().GetDataOptionAb("AB_FORCE_WATCH_RW_CONTINUE");
    return std::ranges::any_of(engine::Split(due, ","), [&](const auto& one) { return engine::Trim(one) == openings; });
}

void Popup::ShowVideoReward() {
    if (isAnswered_ || std::exchange(continueTap_, true)) return;
    StopCountdown();
    video_.Begin({this, &Popup::OnVideoFailed});
    if (progress_.reviveTile && progress_.reviveTile->IsExtraRevivesState()) {
        IDFAHelper::CheckAndShowPopupToViewRW(
            [] { AdHelper::ShowRewardedVideoAds(TypeReward::ExtraRevivePackage, "ContinuePopup", "death_screen"); },
            "multi_revive");
        return AnalyticsHelper::LogEventSongRevive(Revival::Song(), numContinue_, kSongMode, "multi_revive");
    }
    if (Shared().numClickAds++ == 0 && GlobalService::IsNewUser() && !PlayerDataService::Instance().IsTutorialDone()) {
        AnalyticsHelper::LogAnalyticDic("FN_Continue_Click", {});
    }
    Revival::AskForVideo();
    Revival::LogClick(numContinue_, "single", "reward_ads");
}

void Popup::ReviveTileShowVideoReward() {
    if (!Revival::IsFreeInSongRace()) return ShowVideoReward();
    if (isAnswered_ || std::exchange(continueTap_, true)) return;
    AnalyticsHelper::LogEventSongRevive(Revival::Song(), numContinue_, kSongMode, "song_race_reward");
    MessageBus::Announce({MessageBusType::RewardForContinueGame, {}});
}

void Popup::ShowVideoRewardSuccess(const Message&) {
    if (isAnswered_) return;
    if (GamePlayCore* core = GamePlayCore::GetInstance(false)) core->ActivateShield();
    Revival::LogSuccess(numContinue_, "reward_ads");
    Answer(true);
    if (!maingame_) ++TheCounter().cache_ads_continue;
}

// The time stands until the player does something.
void Popup::OnVideoFailed() {
    continueTap_ = false;
    ++rewardShowFailedCount_;
}

// --- in other ways

void Popup::ContinueForFree() {
    if (isAnswered_) return;
    if (!maingame_) OnContinueForVip()();
    Answer(true);
    AnalyticsHelper::LogNormalAnalytic("freerevivevip_click", "users", "uservip");
}

void Popup::ContinueGame() {
    if (isAnswered_ || continueTap_) return;
    StopCountdown();
    Revival::LogClick(numContinue_, "single", "diamond");
    PlayerDataService& player = PlayerDataService::Instance();
    if (player.GetRuby() < priceToContinue_) return;
    player.AddRuby(-priceToContinue_, false);
    Revival::LogSuccess(numContinue_, "diamond");
    Answer(true);
    LogActionService::Instance().logRubySpent(priceToContinue_, RubySpendType::To_Continue_Game);
}

void Popup::OnRestartBtnClicked() {
    if (isAnswered_ || !progress_.restartGameCallback) return;
    isAnswered_ = true;
    StopCountdown();
    video_.End();
    SceneManager::CloseScene();
    progress_.restartGameCallback();
}

bool ContinuePopUpAB_Apr1::ConditionEventContinueShow() {
    return GlobalService::IsNewUser() && !PlayerDataService::Instance().IsTutorialDone() && Shared().numClickAds == 1;
}

}  // namespace game
