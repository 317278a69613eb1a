#include "game/session/losing/GameRewindHandler.h"

#include "engine/motion/TweenValue.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/ReviveEffectsHandler.h"

namespace game {

// The field goes back by exactly the way that it will climb again, whatever its speed was in between.
void GameRewindHandler::StartRewindGame() {
    const auto& feature = Singleton::FeatureConfig().ReviveConfig;
    if (!context_.LowestTile || !feature.IsEnabled()) return;
    const ReviveConfig& config = feature.Config();
    const float seconds = config.IsRewindAnimation ? config.RewindAnimationDuration : 0;
    const double now = core_.elapsedTime, then = now - config.RewindDuration;
    core_.lockTap = true;
    wasInterrupted = false;
    core_.Speed().GoTo(then);
    const engine::Vec3 way(0, static_cast<float>(core_.Speed().Distance(then, now)), 0);
    ReviveEffectsHandler::Instance().PlayRewindAudio(seconds);
    engine::MoveTo(core_.Rig(), core_.Rig().Position() - way, seconds)
        .SetEase(engine::Ease::InBack)
        .OnComplete({core_, [this, then] { ResumeAt(then); }});
}

void GameRewindHandler::ResumeAt(double time) {
    core_.lockTap = false;
    if (core_.SceneController() && core_.SceneController()->IsOver()) return;  // it was left meanwhile
    core_.accumulatedDeltaTimeCurrentLoop -= static_cast<float>(core_.elapsedTime - time);
    core_.elapsedTime = time;
    PlaceSound();
    RenewTiles();
    core_.Resume();
    core_.StartWaitingForStartShield(context_.LowestTile);
    if (!wasInterrupted) return;
    core_.isPausedByInterupt = true;
    core_.Pause();
}

// Before the song's beginning there is nothing to hear: it starts where it did at first.
void GameRewindHandler::PlaceSound() const {
    SongSound& sound = core_.Sound();
    sound.needSyncAudio = true;
    if (core_.elapsedTime + sound.DelaySync >= 0) return;
    sound.PlayAudioPoint = sound.PlayAudioPointCache;
    sound.SetAudioTime(sound.FirstNote());
}

void GameRewindHandler::RenewTiles() const {
    for (const auto& tile : GamePlayCore::Tiles(core_.activeTiles)) {
        if (!tile) continue;
        if (tile->isHit) core_.ReuseTile(*tile);
        else tile->reachedSync = tile->reachedSyncThisFrame = false;
    }
    std::erase(core_.activeTiles, nullptr);
}

}  // namespace game
