#pragma once
#include "engine/time/Routine.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

// A tile that wants to stay held once it is hit. Meanwhile it ticks, each tick scores like the tap, and the phone may
// tremble. Ticks fall due by the song's clock, so the same play earns the same at any frame rate.
class HeldTile : public TileBase {
public:
    void OnHitCompleted() override;
    DESCRIBED(HeldTile)

protected:
    void StartTicks();
    void FinishTicks();  // those that are due by now still count
    void EndHold();      // after a hold to the very end, which the phone lets the player feel
    void OnHoldStop() override { ticks_.End(); }
    void StartHaptic();
    void StopHaptic() { IsPlayingHaptic() = false; }
    virtual bool& IsPlayingHaptic() { return isPlayingHaptic_; }

private:
    engine::Routine HoldTick();
    void CountDueTicks();
    engine::Routine C_TransientHaptic();
    engine::Started ticks_;
    double firstTick_ = 0;  // on the song's clock
    float pause_ = 0;       // seconds from one tick to the next
    int counted_ = 0;
    bool isPlayingHaptic_ = false;
};

}  // namespace game
