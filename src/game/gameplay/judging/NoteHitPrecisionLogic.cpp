#include "game/gameplay/judging/NoteHitPrecisionLogic.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/player/inventory/Counter.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/tiles/long/TileLong.h"

namespace game {
namespace {

struct HitEvents {
    NoteHitPrecisionLogic::Judged judged;
    engine::Event<int, HitPrecision> determined;
    engine::Event<> missed;
};
engine::PerRun<HitEvents> events;

}  // namespace

NoteHitPrecisionLogic::Judged& NoteHitPrecisionLogic::OnTileHit_PointerDown() { return events->judged; }
engine::Event<int, HitPrecision>& NoteHitPrecisionLogic::OnHitPrecisionDetermined() { return events->determined; }
engine::Event<>& NoteHitPrecisionLogic::OnTileMissed() { return events->missed; }

void NoteHitPrecisionLogic::OnCreated() { core_ = GamePlayCore::Instance(); }

void NoteHitPrecisionLogic::OnEnabled() {
    Listen(*core_, core_->OnGameStart, {this, &NoteHitPrecisionLogic::OnGameStarted});
    Listen(*core_, core_->OnTileHit_PointerDown, {this, &NoteHitPrecisionLogic::OnHit_Begin});
    Listen(*core_, core_->OnTileHoldEvent, {this, &NoteHitPrecisionLogic::OnTileHold});
    Listen(*core_, core_->OnShieldHit_Completed, {this, &NoteHitPrecisionLogic::OnShieldHit_Fake});
    Listen(*core_, core_->OnTileMissed, {this, &NoteHitPrecisionLogic::OnMissed});
    Listen(GamePlayLoseLogic::OnGameLose(), {this, &NoteHitPrecisionLogic::OnLose});
    Listen<ReplaySignal>(_signalBus, {this, &NoteHitPrecisionLogic::OnReplay});
}

void NoteHitPrecisionLogic::OnDisabled() {
    judged_.clear();
    StopListening();
}

void NoteHitPrecisionLogic::OnGameStarted(int) {
    judged_.clear();
    const auto& feature = Singleton::FeatureConfig().PerfectLineGuideline;
    const bool wider = feature.IsEnabled() && feature.Config().EnablePerfectJudgmentExtension;
    margin_ = wider ? std::max(0.0f, feature.Config().PerfectJudgmentExtend) : 0;
}

HitPrecision NoteHitPrecisionLogic::GetHitPrecisionForNote(int noteOrder) const {
    const auto found = judged_.find(noteOrder);
    return found == judged_.end() ? HitPrecision::NONE : found->second.Hit;
}

std::optional<NoteHitPrecisionLogic::Vec3> NoteHitPrecisionLogic::GetSnapPosition(const TileBase* tile) const {
    if (!tile || !tile->noteData) return std::nullopt;
    const HitPrecision hit = GetHitPrecisionForNote(tile->noteData->noteOrder);
    if (hit != HitPrecision::PERFECT && hit != HitPrecision::GREAT) return std::nullopt;
    const Vec3 line = core_->perfectLine->Position();
    return Vec3(core_->GetXByLane(tile->lane), line.y, line.z);
}

void NoteHitPrecisionLogic::OnHit_Begin(TileBase& tile, Vec3 position) {
    ++TheCounter().tile_hit;
    const OnTileHit_PointerDownArgs judged = ProcessNoteHitPrecision(tile, position);
    judged_.emplace(tile.noteData->noteOrder, judged);  // the first judgement of a note stays
    const bool isLong = dynamic_cast<const TileLong*>(&tile) != nullptr;
    const auto& haptics = Singleton::FeatureConfig().NoteHapticFeedBack;
    if (isLong && !haptics.IsEnabled()) return;
    tile.Haptic(judged.Hit, HapticFeedbackController::Instance().TypeForTile(haptics.Config().DefaultHapticTypeConfig));
}

// The shield has taken a miss: a bad hit without points.
void NoteHitPrecisionLogic::OnShieldHit_Fake(TileBase& tile, Vec3) {
    ++TheCounter().bad;
    ++TheCounter().tile_hit;
    ResetPerfectStreak();
    core_->CheckFeverModeCond();
    events->determined(tile.lane, HitPrecision::BAD);
}

void NoteHitPrecisionLogic::OnMissed(TileBase&, Vec3) {
    HapticFeedbackController::Instance().Haptic(HapticTypeConfig::Failure);
    ResetPerfectStreak();
    events->missed();
}

void NoteHitPrecisionLogic::OnLose(const OnLoseContext&) { ResetPerfectStreak(); }

void NoteHitPrecisionLogic::ResetPerfectStreak() { per_streak = TheCounter().current_perfect_streak = 0; }

void NoteHitPrecisionLogic::OnTileHold(TileBase& tile, Vec3 position) {
    const auto found = judged_.find(tile.noteData->noteOrder);
    if (found == judged_.end()) {
        judged_.emplace(tile.noteData->noteOrder, ProcessNoteHitPrecision(tile, position));
        return;
    }
    OnTileHit_PointerDownArgs again = found->second;
    again.IsHoldTick = true;
    events->judged(again);
    PerfectStreak(again.Hit);
}

OnTileHit_PointerDownArgs NoteHitPrecisionLogic::ProcessNoteHitPrecision(TileBase& tile, Vec3 position) {
    const float above = tile.PositionOnHit().y + tile.tileSizeY / 2 - core_->perfectLine->Position().y;
    // Nobody knows when in a stall of the machine a press was made, so it gets the benefit of the doubt.
    const float distance = GamePlayCore::HasStalled() ? 0 : std::max(0.0f, std::abs(above) - tile.HitPrecisionOffset());
    const HitPrecision hit = core_->Judge(distance, margin_);
    events->determined(tile.lane, hit);
    core_->CheckFeverModeCond();  // fever counts the streak without this hit
    PerfectStreak(hit);
    CountHitStatus(hit);
    const OnTileHit_PointerDownArgs judged{tile, position, hit, above > 0};
    events->judged(judged);
    return judged;
}

void NoteHitPrecisionLogic::PerfectStreak(HitPrecision hit) {
    if (!CheckIsPassStreak(hit)) return ResetPerfectStreak();
    Counter& counter = TheCounter();
    counter.current_perfect_streak = ++per_streak;
    counter.perfect_streak = std::max(counter.perfect_streak, per_streak);
}

void NoteHitPrecisionLogic::CountHitStatus(HitPrecision hit) {
    Counter& counter = TheCounter();
    switch (hit) {
        case HitPrecision::PERFECT: ++counter.perfect; break;
        case HitPrecision::GREAT: ++counter.great; break;
        case HitPrecision::GOOD: ++counter.good; break;
        case HitPrecision::BAD: ++counter.bad; break;
        default: break;
    }
}

}  // namespace game
