#pragma once
#include "engine/time/Routine.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

// A tile that wants to stay held once it is hit. Meanwhile it ticks, each tick scores like the tap, and the phone may
// tremble.
class HeldTile : public TileBase {
public:
    void OnHitCompleted() override;
    DESCRIBED(HeldTile)

protected:
    void StartTicks();
    void OnHoldStop() override { ticks_.End(); }
    void StartHaptic();
    void StopHaptic() { IsPlayingHaptic() = false; }
    virtual bool& IsPlayingHaptic() { return isPlayingHaptic_; }

private:
    engine::Routine HoldTick();
    engine::Routine C_TransientHaptic();
    engine::Started ticks_;
    bool isPlayingHaptic_ = false;
};

}  // namespace game
