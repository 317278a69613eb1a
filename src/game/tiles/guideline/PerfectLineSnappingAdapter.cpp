#include "game/tiles/guideline/PerfectLineSnappingAdapter.h"

#include "engine/draw/Camera.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/TovHelpers.h"

namespace game {

void PerfectLineSnappingAdapter::OnEnabled() {
    const auto& feature = Singleton::FeatureConfig().PerfectLineGuideline;
    if (!feature.IsEnabled() || !feature.Config().EnablePerfectLineSnapping) return engine::Destroy(*this);
    NoteHitPrecisionLogic::OnTileHit_PointerDown() += {this, &PerfectLineSnappingAdapter::OnJudged};
}

void PerfectLineSnappingAdapter::OnDisabled() {
    NoteHitPrecisionLogic::OnTileHit_PointerDown() -= {this, &PerfectLineSnappingAdapter::OnJudged};
}

void PerfectLineSnappingAdapter::OnLateFrame() {
    if (_readyToSnap) return;
    _currentSnapCooldown -= engine::TheClock().delta;
    if (_currentSnapCooldown > 0) return;
    _currentTriggerCount = 0;
    _currentSnapCooldown = _snapCooldown;
    _readyToSnap = true;
}

void PerfectLineSnappingAdapter::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    const bool poor = hit.Hit >= _minPrecisionToConsiderBad;
    _currentTriggerCount = poor && _readyToSnap ? _currentTriggerCount + 1 : 0;
    if (_currentTriggerCount < _earlyLateSnapTriggerThreshold) return;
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
    LogSnap();
    if (_signalBus) _signalBus->Fire(PerfectLineSnapSignal{core.perfectLine->Position(), _ySnapLimitViewportRange});
}

void PerfectLineSnappingAdapter::LogSnap() {
    const GamePlayCore& core = GamePlayCore::Instance();
    const GamePlaySceneController* scene = core.SceneController();
    const Session* session = scene ? scene->session.get() : nullptr;
    const char* difficulty = engine::TypeOf<SongDifficulty>().Name(static_cast<int>(core.Song().songDifficulty));
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        "snap_perfect", {{"song_id", core.Song().IdToString()},
                         {"song_session_id", session ? engine::Any(session->GUID) : nullptr},
                         {"difficulty", difficulty ? difficulty : ""}});
}

}  // namespace game
