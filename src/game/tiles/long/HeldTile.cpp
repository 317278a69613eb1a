#include "game/tiles/long/HeldTile.h"

#include "engine/time/Clock.h"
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
    lastTick_ = engine::TheClock().time;
    while (IsHold()) {
        if (!GamePlayCore::Instance().isPlaying) {
            co_await engine::NextFrame();
            continue;
        }
        co_await engine::Seconds(pause);
        lastTick_ = engine::TheClock().time;
        if (GamePlayCore::Instance().isPlaying) OnTileHold(*this, PositionOnHit());  // not once the round is lost
    }
}

// Ticks fall on frames, after the tiles have moved: in this one, too, but not in that in which the hold would have
// ended.
void HeldTile::TickAhead(float seconds) {
    if (!Singleton::FeatureConfig().LongNoteHoldTick.IsEnabled() || !GamePlayCore::Instance().isPlaying) return;
    constexpr double kRounding = 0.01;
    const engine::Clock& clock = engine::TheClock();
    const double frame = std::max(clock.smoothDelta, 1e-3f);
    const double pause = std::ceil(SecondsBetweenTicks() / frame - kRounding);
    const double end = std::round((clock.time - lastTick_) / frame) + std::ceil(seconds / frame - kRounding);
    for (double tick = pause; tick < end; tick += pause) OnTileHold(*this, PositionOnHit());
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
