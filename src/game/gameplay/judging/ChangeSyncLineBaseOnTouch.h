#pragma once
#include "engine/scene/Component.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/container/Injected.h"

namespace game {

class GamePlayCore;
class SignalBus;
struct ReplaySignal;

// The perfect line follows the player: whoever taps well above or below it gets it there, in an experiment and on
// charts that allow it. Tiles that cannot be seen yet move with it; what would then lie on others is taken off.
class ChangeSyncLineBaseOnTouch : public engine::Component, public Injected<ChangeSyncLineBaseOnTouch> {
public:
    using Vec3 = engine::Vec3;
    static bool IsActiveABMovingPerfectLine();
    static float ChosenHeight();           // where the player's settings put the line: a part of the screen's height
    static void SetPerfectAreaPosition();  // puts it there, with the tiles that come

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }

    void OnTileHit(TileBase& tile, Vec3 worldPosition);
    void ChangeSyncLine(float y, TileBase* tileSync);  // `tileSync`: the last tile that stays where it is
    // Puts each tile above the screen where its note belongs, counted from `firstTile`.
    void ChangeSyncLineFirstTileOrDeadAtTile(TileBase& firstTile);
    float ClampMoveSyncLine(float y) const;
    void ResetPerfectLine();
    void MakeRoom();  // where the play stops: a line that is far up goes down, as something is shown above it now

    DESCRIBED(ChangeSyncLineBaseOnTouch)

private:
    // The field's tiles, apart: those that are seen stay.
    struct Sorted {
        std::vector<engine::Ref<TileBase>> above, companions;
        TileBase* last = nullptr;  // seen
        float highest = 0;         // end of what is seen
    };
    void OnFirstFrame() override;
    void OnReplay(const ReplaySignal& signal);
    void PlaceForNextPlay(float y);  // where it was in the last one, on the rig
    bool MayFollow(Vec3 worldPosition) const;
    void MoveLine(float worldY);
    void ShowDebugLine() const;  // how far off the line a hit is still perfect, for developers
    void UpdatePerfectLine(float y) const;
    Sorted Sort(TileBase* last) const;
    bool Shift(TileBase& tile, float way, float highest) const;   // false when no room is left for it
    bool FindLane(TileBase& tile, const TileBase* before) const;  // false when it was taken off
    void StretchCompanions(const Sorted& tiles, float way) const;

    engine::Ref<GamePlayCore> core_;
    SignalBus* _signalBus = nullptr;
    float original_ = 0;  // the line's height on the rig
};

}  // namespace game
