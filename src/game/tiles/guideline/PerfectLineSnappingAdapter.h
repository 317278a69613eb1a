#pragma once
#include "game/kit/container/Injected.h"
#include "game/tiles/guideline/PoorTaps.h"

namespace game {

class SignalBus;

// After a run of poor taps the perfect line comes to where the player taps, and stays there for a while at least.
class PerfectLineSnappingAdapter : public engine::Component, public Injected<PerfectLineSnappingAdapter> {
public:
    HitPrecision _minPrecisionToConsiderBad = HitPrecision::GOOD;
    int _earlyLateSnapTriggerThreshold = 5;  // poor taps in a row
    float _snapCooldown = 10;                // seconds between two moves
    engine::Vec2 _ySnapLimitViewportRange{0.15f, 0.5f};

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(PerfectLineSnappingAdapter, _minPrecisionToConsiderBad, _earlyLateSnapTriggerThreshold, _snapCooldown,
              _ySnapLimitViewportRange)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void SnapTo(engine::Vec3 place) const;
    SignalBus* _signalBus = nullptr;
    PoorTaps poorTaps_;
    float _currentSnapCooldown = 0;
    bool _readyToSnap = false;
};

}  // namespace game
