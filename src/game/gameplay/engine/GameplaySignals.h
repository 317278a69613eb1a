#pragma once
// Signals that travel within a play scene.
#include <set>

#include "engine/base/math/Math.h"
#include "game/charts/NoteData.h"

namespace engine {
class Entity;
}

namespace game {

class TileBase;

// --- from the play engine
struct TileSetupSignal {
    NotePtr Note;
    engine::Ref<engine::Entity> TileTransform;
    int GlobalIndex = 0;
    float TileSizeX = 0, TileSizeY = 0;
};
struct TileHitSignal {
    NotePtr Note;
    int NoteOrder = 0;
    engine::Vec3 HitPosition{0};
};
struct ReviveContinueSignal {  // a lost play goes on from a tile
    engine::Vec3 TileContinuePosition{0};
};
struct MisSyncedNoteRemovedSignal {  // taken off because the perfect line has moved
    engine::Ref<TileBase> RemovedTile;
};
struct ArtistCollectionGameplaySetupSignal {
    NoteList NoteDatas;
};
struct MilestoneRewardSongStartedSignal {};

// --- from the session
struct MidiParsedSignal {
    NoteList Notes;
    std::set<NoteDataType> NoteTypes;
};
struct SongEndEffectSignal {
    bool IsPlaying = false;
};
struct PerfectLineSnapSignal {
    engine::Vec3 SnapWorldPosition{0};
    engine::Vec2 SnapVerticalViewportLimits{0};
};
struct ReplaySignal {};

}  // namespace game
