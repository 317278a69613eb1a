#include "game/tiles/guideline/PerfectLineSnappingAdapter.h"

#include "engine/draw/Camera.h"
#include "engine/time/Clock.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/tiles/guideline/PerfectLineSnappingAnalytics.h"
#include "game/ui/TovHelpers.h"

namespace game {

void PerfectLineSnappingAdapter::OnEnabled() {
    const auto& feature = Singleton::FeatureConfig().PerfectLineGuideline;
    if (!feature.IsEnabled() || !feature.Config().EnablePerfectLineSnapping) return engine::Destroy(*this);
    Start(PerfectLineSnappingAnalytics::Setup());
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &PerfectLineSnappingAdapter::OnJudged};
}

void PerfectLineSnappingAdapter::OnDisabled() {
    NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &PerfectLineSnappingAdapter::OnJudged};
}

void PerfectLineSnappingAdapter::OnLateFrame() {
    if (_readyToSnap) return;
    _currentSnapCooldown -= engine::TheClock().delta;
    if (_currentSnapCooldown > 0) return;
    poorTaps_.Forget();
    _currentSnapCooldown = _snapCooldown;
    _readyToSnap = true;
}

void PerfectLineSnappingAdapter::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    if (!_readyToSnap || poorTaps_.Count(hit, _minPrecisionToConsiderBad) < _earlyLateSnapTriggerThreshold) return;
    SnapTo(hit.WorldPosition);
    _readyToSnap = false;
}

void PerfectLineSnappingAdapter::SnapTo(engine::Vec3 place) const {
    const GamePlayCore& core = GamePlayCore::Instance();
    engine::Vec3 seen = core.cam->WorldToViewport(place);
    seen.y = std::clamp(seen.y, _ySnapLimitViewportRange.x, _ySnapLimitViewportRange.y);
    const float y = core.cam->ViewportToWorld(seen).y;
    TovHelpers::SetY(*core.syncLine, y);
    TovHelpers::SetY(*core.perfectLine, y);
    TovHelpers::SetY(Owner(), y);
    PerfectLineSnappingAnalytics::LogSnap();
    if (_signalBus) _signalBus->Fire(PerfectLineSnapSignal{Owner().Position(), _ySnapLimitViewportRange});
}

}  // namespace game
