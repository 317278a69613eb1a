#include "game/gameplay/engine/TapRules.h"

#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/gameplay/engine/FreeRevives.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/engine/IShieldActivation.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/inventory/Counter.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"

namespace game {

void TapRules::OnTileHit(TileBase& tile) {
    if (!firstHit) {
        firstHit = true;
        core_.endLoopTime = core_.accumulatedDeltaTimeCurrentLoop + 1;
        core_.OnFirstTileHit(tile);
    }
    if (!core_.isPlaying && !core_.isEnded) {
        TellSafetyNet();
        core_.Resume(&tile);
        if (justFinishContinue) StartOnetimeShield();
    }
    if (std::exchange(justFinishRevive, false)) StartOnetimeShield();
}

void TapRules::TellSafetyNet() const {
    GamePlaySceneController* controller = core_.SceneController();
    if (!controller || !std::exchange(controller->isInSafetyNet, false)) return;
    const int revives = controller->session ? controller->session->numContinue : 0;
    AnalyticsHelper::LogEventSongReviveSafetyNet(core_.Song(), revives, "normal");
}

void TapRules::OnTileHit_Begin(TileBase& tile, Vec3 position) {
    OnTileHit(tile);
    core_.OnTileHit_PointerDown(tile, position);
    if (core_.Signals() && tile.noteData) {
        core_.Signals()->Fire(TileHitSignal{tile.noteData, tile.noteData->noteOrder, position});
    }
}
void TapRules::OnTileHit_End(TileBase& tile, Vec3 position) { core_.OnTileHit_PointerUp(tile, position); }
void TapRules::OnTileHit_Finish(TileBase& tile) { core_.OnTileHit_Completed(tile); }
void TapRules::OnTileHold(TileBase& tile, Vec3 position) { core_.OnTileHoldEvent(tile, position); }
void TapRules::OnShieldHit(TileBase& tile, Vec3 position) {
    OnTileHit(tile);
    core_.OnShieldHit_Completed(tile, position);
}

void TapRules::OnTileHit_Wrong(TileBase& tile, Vec3 position) {
    if (!CheckShieldStatus()) LoseClickWrong(tile, position);
    else if (core_.newShieldGameplay) tile.ShieldHit(position);
    else tile.Hit(position);
}

// From the bottom up; the two of a pair stand level.
bool TapRules::ShoudBeCountAsHit(const TileBase& tile) const {
    if (core_.isEnded) return false;
    if (core_.newShieldGameplay && core_.isActiveShield()) return true;
    const auto& tiles = core_.activeTiles;
    const auto place = std::find(tiles.begin(), tiles.end(), &tile);
    if (place == tiles.end()) return true;
    const float y = tile.Position().y;
    return std::none_of(tiles.begin(), place, [&](const engine::Ref<TileBase>& earlier) {
        return !earlier->isHit && earlier->Position().y < y - 0.01f && earlier->noteData != tile.noteData;
    });
}

void TapRules::TapBackground(Vec3 position) {
    if (GamePlayCore::HasStalled()) return;  // the tile was not there yet; it comes, and can be pressed again
    const auto due = std::find_if(core_.activeTiles.begin(), core_.activeTiles.end(), [&](const auto& tile) {
        return !tile->isHit && tile->IsYInsideTouchableRange(position);
    });
    if (due == core_.activeTiles.end()) return;
    if (std::exchange(justFinishRevive, false)) return StartOnetimeShield();
    if (!CheckShieldStatus()) LoseClickWrong(**due, position);
}

bool TapRules::CheckCanLose() const {
    if (core_.isTutorialDone) return true;
    const auto& tutorial = Singleton::FeatureConfig().TutorialConfig;
    return !tutorial.IsEnabled() || !tutorial.Config().TurnOffLoseConditions;
}

void TapRules::LoseClickWrong(TileBase& tile, Vec3 position) {
    if (!CheckCanLose()) return core_.OnTileMissed(tile, position);
    if (!core_.isPlaying) {
        if (!core_.isEnded && TheCounter().time_played > 0) tile.LoseEffect();  // the song waits for it
        return;
    }
    const bool red = tile.noteData->type >= NoteDataType::Red_Tile_Single;
    LoseBecauseOf(tile, red ? "red_tile_note" : "wrong_note");
    core_.OnGameEndClickWrong(tile, position);
}

void TapRules::TileGoesOutOfScreen(TileBase& tile) {
    if (!CheckCanLose()) {
        core_.notesToRemove.push_back(tile);
        return core_.OnTileMissed(tile, Vec3(0));
    }
    LoseBecauseOf(tile, "tile_go_out_of_screen");
    core_.OnGameEndTileGoOutOfScreen(tile);
}

void TapRules::LoseBecauseOf(TileBase& tile, const char* reason) {
    if (GamePlaySceneController* session = core_.SceneController()) session->reasonGameLose = reason;
    lastDieTile = tile;
    Lose();
}

void TapRules::Lose() {
    LogV2::Log("Failed");
    core_.Sound().PlayAudioPoint = SongSound::kNever;
    core_.isEnded = true;
    for (const auto& tile : core_.activeTiles) {
        if (tile->reachedSync) tile->isShieldHit = false;
    }
    timeDie = engine::TheClock().Real();
    core_.Pause();
    TheCounter().current_perfect_streak = 0;
    core_.CheckFeverModeCond();
    core_.OnLoseGame();
}

// While the play stands still nothing can be lost, so no shield is spent.
bool TapRules::CheckShieldStatus() {
    return core_.isPlaying && core_.isActiveShield() && !AreRevivesFree() && core_.shield->ActivateShield();
}

void TapRules::StartOnetimeShield() {
    if (!core_.abtestShield) return;
    justFinishContinue = false;
    core_.shield->SetupShieldOneTime();
    core_.newShieldGameplay = core_.shield->NewGameplay();
    core_.shield->ActivateShield();
}

engine::Routine TapRules::StartWaitingForStartShield(engine::Ref<TileBase> lowestTile) {
    justFinishRevive = true;
    if (!lowestTile) co_return;
    const float y = lowestTile->Position().y;
    co_await engine::Until([this, y] { return !justFinishRevive || core_.perfectLine->Position().y >= y; });
    if (std::exchange(justFinishRevive, false)) StartOnetimeShield();
}

}  // namespace game
