#include "game/tiles/long/HeldTile.h"

#include "game/config/ConfigManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

float SecondsBetweenTicks() {
    const GamePlayCore& core = GamePlayCore::Instance();
    const float tile = core.Song().noteTimeUnit;  // milliseconds
    if (tile <= 1) return 0.2f;
    const float ticksInTile = Singleton::FeatureConfig().LongNoteHoldTick.Config().TimeTickMultiplier;
    return tile / 1000 / (core.CurrentScale() * ticksInTile);
}

}  // namespace

void HeldTile::StartTicks() {
    ticks_.End();
    ticks_ = Start(HoldTick());
}

engine::Routine HeldTile::HoldTick() {
    if (!Singleton::FeatureConfig().LongNoteHoldTick.IsEnabled()) co_return;
    const float pause = SecondsBetweenTicks();
    while (IsHold()) {
        if (!GamePlayCore::Instance().isPlaying) {
            co_await engine::NextFrame();
            continue;
        }
        co_await engine::Seconds(pause);
        if (GamePlayCore::Instance().isPlaying) OnTileHold(*this, PositionOnHit());  // not once the round is lost
    }
}

void HeldTile::OnHitCompleted() {
    SetIsHold(false);
    const auto& haptics = Singleton::FeatureConfig().NoteHapticFeedBack;
    if (haptics.IsEnabled() && haptics.Config().HapticLongNote != NoteHapticCondition::Off) {
        HapticFeedbackController::Instance().Haptic(haptics.Config().DefaultHapticTypeConfig);
    }
    TileBase::OnHitCompleted();
}

void HeldTile::StartHaptic() {
    if (IsPlayingHaptic()) return;
    IsPlayingHaptic() = true;
    Start(C_TransientHaptic());
}

engine::Routine HeldTile::C_TransientHaptic() {
    const auto [intensity, sharpness, pause] = ConfigManager::Instance().GameConfigsFrb().GetLongNoteHapticSetting();
    while (true) {
        co_await engine::Seconds(pause);
        if (!IsPlayingHaptic()) co_return;
        HapticFeedbackController::Instance().Transient(intensity, sharpness);
    }
}

}  // namespace game
