#pragma once
#include "engine/input/Touch.h"
#include "game/safemode/vellotap/notes/CheckHitNote.h"
#include "game/safemode/vellotap/play/GameEvents.h"

namespace game::vellotap {

class TapInputView;

// Judges touches: a finger on one half of the screen acts on that half's lane, wherever it lies. The one that came last
// does; others rest there, like a palm at the edge.
class TapInputPresenter {
public:
    explicit TapInputPresenter(TapInputView& view) : _view(view) {}

    // For each finger, every frame; countTouch: those that came down in this one.
    void HandleTouch(const engine::Touch& touch, engine::Vec3 worldPos, int countTouch);
    void HandleTouchEnd(std::uint32_t press);
    void CheckHitByDistance(NoteLane lane, int countTouch);
    void CheckReleaseNote(NoteLane lane);

    bool IsTapping() const { return sides_[0].isTapping || sides_[1].isTapping; }
    void SetTapping(NoteLane lane) { Of(lane).isTapping = true; }
    TapState CurrentTapState = TapState::None;  // the side on which the figure acts

private:
    struct Side {
        std::vector<std::uint32_t> presses;  // of the finger that acts; several may hold one caterpillar
        bool isTapping = false;              // it has had its effect, and none more until it lifts
        double since = 0;                    // when the last one came down
        bool HoldsOn() const { return !presses.empty() && !isTapping; }
        bool Has(std::uint32_t press) const { return std::ranges::find(presses, press) != presses.end(); }
    };
    Side& Of(NoteLane lane) { return sides_[static_cast<std::size_t>(lane)]; }
    void Begin(NoteLane lane, std::uint32_t press);
    bool IsActing(NoteLane lane) const;
    std::vector<CheckHitNote*> TargetsAt(engine::Vec3 zone, std::size_t& colliders) const;
    bool Judge(CheckHitNote& target, NoteLane lane, int countTouch, bool isTapDouble);
    void SwingAtNothing(NoteLane lane);
    void End(NoteLane lane);

    engine::Ref<TapInputView> _view;
    float _hitRadius = 0.4f;
    std::array<Side, 2> sides_;
    bool _isHitLongNote = false;
    float _simultaneousTouchThreshold = 0.3f;  // seconds within which two fingers are one touch
};

}  // namespace game::vellotap
