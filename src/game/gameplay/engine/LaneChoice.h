#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace game {

// Chooses lanes for the notes that are not bound to one: neighbours in time stand apart, and passages for two hands
// keep each to its side.
class LaneChoice {
public:
    using Tiles = std::vector<engine::Ref<TileBase>>;
    static constexpr int kKeep = 4;  // added to a lane: the tile keeps it, and those before it make room

    void Forget() { previousLanes = -1; }
    void ForgetCompanions() { prevCompLaneSupport = prevCompLaneMain = -1; }

    int GetLaneForTile(TileBase* tile, const TileBase* previous, const NoteData* next);
    int CheckLaneForCompanion(TileBase& tile, bool previousIsDual);
    // For a tap while another tile is held: beside the last tile, or from `min` up to below `max`.
    int GetLaneInHoldTile(int min, int max) const;
    // A slide whose lane was drawn takes its way along, turned around where it would leave the field.
    static void ReshapeSliderTile(TileBase& tile, int lane);
    // Tiles that stand too near go back to the lanes of their chart.
    void RemapLaneBeforeThisTile(const TileBase& tile, const Tiles& activeTiles,
                                 engine::FunctionRef<float(int)> xOfLane) const;

    static int RandomLane(int o1, int o2);  // one of the two
    static int GetDualLane(int lane);
    static int MirrorLane(int lane);
    static bool IsDual(NoteDataType type);

    static bool IsSlide(NoteDataType type);
    static bool IsSupport(const NoteData& note);  // accompanies, in passages for two hands
    // Whether the later note begins within three quarters of a tile after the earlier one.
    static bool AreNear(const NoteData& earlier, const NoteData& later);

    int previousLanes = -1;       // of the last tile placed by these rules
    int prevCompLaneSupport = 0;  // of a passage for two hands
    int prevCompLaneMain = 0;

private:
    int FirstLane(const NoteData& note);
    int LaneForNextCompanion(TileBase& tile, const NoteData* next, bool previousIsDual);
    int LaneAfterCompanions();
    int LaneAfter(const NoteData& note, const TileBase& previous) const;
    int LaneForSupport(TileBase& tile, bool previousIsDual);
    int LaneForMain(TileBase& tile, bool previousIsDual);
};

}  // namespace game
