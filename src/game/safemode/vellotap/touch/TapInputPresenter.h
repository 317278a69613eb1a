#pragma once
#include "game/safemode/vellotap/notes/CheckHitNote.h"
#include "game/safemode/vellotap/play/GameEvents.h"

namespace game::vellotap {

class TapInputView;

// Judges touches: a finger on one half of the screen acts on that half's lane, wherever it lies.
class TapInputPresenter {
public:
    explicit TapInputPresenter(TapInputView& view) : _view(view) {}

    void HandleTouch(engine::Vec3 worldPos, int countTouch, bool isNew = true);  // for each finger, every frame
    void HandleTouchEnd(engine::Vec3 worldPos);
    void EndUntouched();  // after all touches of a frame: releases a side whose finger slid to the other
    void CheckHitByDistance(NoteLane lane, int countTouch);
    void CheckReleaseNote(NoteLane lane);

    bool IsTapping() const { return sides_[0].isTapping || sides_[1].isTapping; }
    void SetTapping(NoteLane lane) { Of(lane).isTapping = true; }
    TapState CurrentTapState = TapState::None;  // the side on which the figure acts

private:
    struct Side {
        bool isTouched = false;  // in this frame
        bool isDown = false;     // a finger is
        bool isTapping = false;  // it has had its effect, and none more until it lifts
    };
    Side& Of(NoteLane lane) { return sides_[static_cast<std::size_t>(lane)]; }
    std::vector<CheckHitNote*> TargetsAt(engine::Vec3 zone, std::size_t& colliders) const;
    bool Judge(CheckHitNote& target, NoteLane lane, int countTouch, bool isTapDouble);
    void SwingAtNothing(NoteLane lane);
    void End(NoteLane lane);

    engine::Ref<TapInputView> _view;
    float _hitRadius = 0.4f;
    std::array<Side, 2> sides_;
    bool _isHitLongNote = false;
    float _simultaneousTouchThreshold = 0.3f;  // seconds within which two fingers are one touch
    double _lastTouchTime = -1;
};

}  // namespace game::vellotap
