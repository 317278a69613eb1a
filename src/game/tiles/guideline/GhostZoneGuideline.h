#pragma once
#include "engine/time/Routine.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/tiles/guideline/PoorTaps.h"

namespace engine {
class Animator;
class CanvasGroup;
}  // namespace engine

namespace game {

class GamePlayCore;
class PerfectZone;
class SignalBus;
struct PerfectLineSnapSignal;

// Shows a learner where tiles are to be tapped: when a play begins, when it goes on, and after a run of poor taps.
class GhostZoneGuideline : public Listener, public Injected<GhostZoneGuideline> {
public:
    engine::Ref<PerfectZone> _ghostZoneBehaviourScript;
    engine::Ref<engine::CanvasGroup> _ghostZoneCanvasGroup;
    engine::Ref<engine::Animator> _darkOverlayAnimator;  // of the night around it, until the play begins
    float _darkOverlayDelay = 1;                         // seconds, like the next three
    float _intitialShowDuration = 15;
    float _reappearDuration = 7;
    float _fadeDuration = 0.3f;
    int _badPrecisionReappearCountThreshold = 5;  // poor taps in a row
    HitPrecision _minPrecisionToConsiderBad = HitPrecision::GOOD;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    bool IsShowing() const { return _isShowing; }

    DESCRIBED(GhostZoneGuideline, _ghostZoneBehaviourScript, _ghostZoneCanvasGroup, _darkOverlayAnimator,
              _darkOverlayDelay, _intitialShowDuration, _reappearDuration, _fadeDuration,
              _badPrecisionReappearCountThreshold, _minPrecisionToConsiderBad)

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    void OnGameSetUp();
    void OnGameStart(int loop);
    void OnContinueGame();
    void OnAudioResume() { _freezeDuration = false; }
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void OnStarChange(int star, bool isManual);
    void OnSnap(const PerfectLineSnapSignal&) { MoveToLine(); }

    void MoveToLine() const;
    void Show(bool isForced);
    void Hide();
    void Fade(float alpha) const;
    engine::Routine SlideDarkOverlayIn();

    SignalBus* _signalBus = nullptr;
    engine::Ref<GamePlayCore> core_;
    engine::Started slidingIn_;
    PoorTaps poorTaps_;
    float _currentDuration = 0;  // seconds that are left
    bool _isShowing = false;
    bool _isForcedShow = false;    // however well the player taps
    bool _freezeDuration = false;  // until the song sounds
};

}  // namespace game
