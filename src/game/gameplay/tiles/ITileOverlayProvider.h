#pragma once
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"

namespace game {

class TileOverlay;

// What can be laid over a tile.
enum class NoteOverlayType : int {
    Mood_Change = 0,
    Strong = 1,
    Fever = 2,
    Collect = 3,
    LongInterval = 4,
    MiddleAlignmentLine = 5,
};
DESCRIBED_ENUM(NoteOverlayType, Mood_Change, Strong, Fever, Collect, LongInterval, MiddleAlignmentLine)

class ITileOverlayProvider {
public:
    using Pool = std::map<NoteOverlayType, std::vector<engine::Ref<TileOverlay>>>;  // those in use, too
    virtual ~ITileOverlayProvider() = default;
    virtual Pool& TileOverlayPool() = 0;
    // Null when there is no template for the kind.
    virtual TileOverlay* GetTileOverlayPrefabInstance(NoteOverlayType kind) = 0;
    virtual void ReuseOverlayTile(TileOverlay& overlay) = 0;
    virtual TileOverlay* SpawnOverlayTile(NoteOverlayType kind) = 0;
    virtual void InitInitialOverlayTilePool(int amount) = 0;
    virtual void DestroyAllPooledOverlayTiles() = 0;
};

}  // namespace game
