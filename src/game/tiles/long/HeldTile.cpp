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
    if (!Singleton::FeatureConfig().LongNoteHoldTick.IsEnabled()) return;
    pause_ = SecondsBetweenTicks();
    if (pause_ <= 0) return;
    firstTick_ = GamePlayCore::Instance().elapsedTime + pause_;
    counted_ = 0;
    ticks_ = Start(HoldTick());
}

void HeldTile::FinishTicks() {
    if (!ticks_.Done()) CountDueTicks();
    ticks_.End();
}

engine::Routine HeldTile::HoldTick() {
    while (IsHold()) {
        co_await engine::NextFrame();
        CountDueTicks();
    }
}

void HeldTile::CountDueTicks() {
    const GamePlayCore& core = GamePlayCore::Instance();
    while (core.isPlaying && firstTick_ + counted_ * pause_ <= core.elapsedTime) {  // not once the round is lost
        ++counted_;
        OnTileHold(*this, PositionOnHit());
    }
}

void HeldTile::EndHold() {
    SetIsHold(false);
    const auto& haptics = Singleton::FeatureConfig().NoteHapticFeedBack;
    if (haptics.IsEnabled() && haptics.Config().HapticLongNote != NoteHapticCondition::Off) {
        HapticFeedbackController& phone = HapticFeedbackController::Instance();
        phone.Haptic(phone.TypeForTile(haptics.Config().DefaultHapticTypeConfig));
    }
}

void HeldTile::OnHitCompleted() {
    EndHold();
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
