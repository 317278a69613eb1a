#include "game/session/losing/LoseDecision.h"

#include "engine/draw/Camera.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/ads/AdsHelperV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/FreeRevives.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/ShieldActivation.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/chain/GameplayProcess.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"
#include "game/session/losing/popup/ReviveTile.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

using Popup = ContinuePopUpAB_Apr1;
using Revival::kSongMode;

const GameConfigFirebase& Config() { return ConfigManager::Instance().GameConfigsFrb(); }
GamePlaySceneController& Scene() { return *GamePlayCore::Instance().SceneController(); }

void LogFail(const OnLoseContext& context, bool canContinue) {
    const bool isFree = Revival::IsFreeInTutorial();
    const char* reviveType = isFree ? "free" : Revival::IsFreeInSongRace() ? "free_song_race" : "single";
    const NoteData* note = isFree && context.TileFailed ? context.TileFailed->noteData.get() : nullptr;
    AnalyticsHelper::LogSongFail(Revival::Song(), isFree || canContinue, Scene().reasonGameLose, kSongMode, reviveType,
                                 note);
}

}  // namespace

void LoseDecision::OnCreated() {
    GamePlayLoseLogic::OnGameLose() += {this, &LoseDecision::ProgressWhenGameLose};
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnAudioResume += {this, &LoseDecision::OnGameResumed};
    core.OnContinueGame += {this, &LoseDecision::PutBack};
    core.OnGameStart += {this, &LoseDecision::OnGameStart};
    core.OnEndGame += {this, &LoseDecision::PutBack};
    if (!signalBus_) return;
    signalBus_->Subscribe<ShowReviveAdsPopupSignal>({this, &LoseDecision::OnShowReviveAdsPopup});
    signalBus_->Subscribe<TriggerOldReviveVisualSignal>({this, &LoseDecision::OnTriggerOldReviveVisual});
}

void LoseDecision::OnDestroyed() { GamePlayLoseLogic::OnGameLose() -= {this, &LoseDecision::ProgressWhenGameLose}; }

bool LoseDecision::CanContinue() {
    const auto* shield = engine::TheWorld().FindAny<ShieldActivation>();
    if (shield && shield->RemainingShields() > 0 && !AreRevivesFree()) return false;
    return !PlayerDataService::Instance().IsTutorialDone() || Revival::Count() < Config().maxContinuePerGame;
}

void LoseDecision::OnGameStart(int round) {
    if (round == 0) startedAt_ = engine::TheClock().unscaledTime;
}

bool LoseDecision::IsSongFailAdDue() const {
    const AdSongFail& ad = Config().ad_song_fail;
    return ad.isFSAdType() && startedAt_ && engine::TheClock().unscaledTime - *startedAt_ >= ad.interval_start;
}

bool LoseDecision::IsExtraRevivePackageDue() {
    const engine::Preferences& kept = engine::ThePreferences();
    return kept.Bool("is_extra_revive_package_available", true) &&
           kept.Int("song_failed_count") >= Config().SongFailCount();
}

void LoseDecision::ProgressWhenGameLose(const OnLoseContext& context) {
    if (!Revival::IsAwaited()) return;
    const bool canContinue = CanContinue();
    LogFail(context, canContinue);
    if (!canContinue || !onLoseHandler_) return Scene().EndGame("saga_failed", false);
    onLoseHandler_->Execute({context.TileFailed, context.LowestTile, true, Scene().reasonGameLose});
}

void LoseDecision::MakeRoom() {
    for (const auto& object : hidden) {
        if (object && object->OwnActive()) putAway_.emplace_back(object)->SetActive(false);
    }
}

void LoseDecision::PutBack() {
    for (const auto& object : std::exchange(putAway_, {})) {
        if (object) object->SetActive(true);
    }
}

// --- the continue popup

void LoseDecision::ProcessReviveOldVisual() {
    AnalyticsHelper::LogEventSongReviveImpression(Revival::Song(), kSongMode,
                                                  Revival::IsFreeInSongRace() ? "song_race_reward" : "ads");
    engine::Preferences& kept = engine::ThePreferences();
    kept.SetInt(Popup::kOpeningsKey, kept.Int(Popup::kOpeningsKey) + 1);
    OpenContinuePopup();
}

void LoseDecision::OnFullScreenAdCompleted() {
    if (Revival::IsAwaited() && !Popup::Shared().isActivePopup) OpenContinuePopup();
}

engine::Task<> LoseDecision::OpenContinuePopup() {
    Scene().bIsReviveTileShowing = true;
    MakeRoom();

    ProgressLose progress{.callback = {this, &LoseDecision::OnCallBackWhenContinueGame},
                          .restartGameCallback = {this, &LoseDecision::BeginAgain},
                          .numContinue = Revival::Count()};
    const bool hasTile = Popup::IsActiveABReviveTile() && UpdateReviveTile();
    if (hasTile) progress.reviveTile = reviveTile;
    const auto open = hasTile ? &SceneManager::OpenPopupNoShield : &SceneManager::OpenPopup;
    const engine::Task<PopupAnswer> opening = open(Scenes::ContinuePopupABApr1, progress);
    if (hasTile) {
        Popup::OnShowPopup()(engine::Vec2(reviveTile->Owner().Position()),
                             engine::Vec2(GamePlayCore::Instance().cam->Owner().Position()));
    }
    if (co_await opening == PopupAnswer::Refused) Revival::Decline();
}

bool LoseDecision::UpdateReviveTile() const {
    const engine::Ref<TileBase> lowest = GamePlayLoseLogic::Instance().GetLowestTile();
    if (!lowest || !reviveTile) return false;
    engine::Camera& camera = *GamePlayCore::Instance().cam;
    if (reviveParent) reviveParent->SetActive(true);
    reviveTile->Refresh(ReviveType::Normal, GamePlayLoseLogic::LaneToCover(*lowest), camera, true,
                        Config().FreeReviveCount());
    if (tileBG) TovHelpers::SetY(*tileBG, camera.Owner().Position().y);
    return true;
}

void LoseDecision::OnCallBackWhenContinueGame(bool isContinue) {
    if (!isContinue) return Revival::Decline();
    Revival::Grant({.withRewind = true});
    PutReviveTileAway();
}

void LoseDecision::BeginAgain() {
    PutReviveTileAway();
    Scene().Restart();
}

void LoseDecision::PutReviveTileAway() const {
    if (reviveTile) reviveTile->Owner().SetActive(false);
    if (reviveParent) reviveParent->SetActive(false);
    Scene().bIsReviveTileShowing = false;
    AdsHelperV2::HideBanner(true);
}

// Every way back into a lost play ends here, also the rewind, which needs no tap on a tile.
void LoseDecision::OnGameResumed() {
    TrackedLocation& location = SceneManager::Instance().SceneLocation;
    if (location == SceneLocationForAnalytics::revive) location = SceneLocationForAnalytics::gameplay;

    constexpr const char* kFreeRevives = "first_free_revive_count";
    if (engine::ThePreferences().Int(kFreeRevives, 1) != 0) return;
    engine::ThePreferences().SetInt(kFreeRevives, -1);
    AnalyticsHelper::LogEventSongRevive(Revival::Song(), TheCounter().continue_count, kSongMode, "free");
}

}  // namespace game
