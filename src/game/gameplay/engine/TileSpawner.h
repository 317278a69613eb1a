#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace game {

class GamePlayCore;

// Turns the chart into tiles, a few at a time, each at the height at which it meets the line with its note.
class TileSpawner {
public:
    explicit TileSpawner(GamePlayCore& core) : core_(core) {}

    void StartRound() { indexCurrentNote = 0; }
    void SpawnNewTiles();
    bool IsLastNoteOfSong() const;
    int GetGlobalIndexTile() { return ++indexTile; }  // for the next tile
    // Places a tile for a note that is not in the chart. `sizeY` and `offsetY` are its touch box.
    void SetupTile(TileBase& tile, const NotePtr& note, int lane, float startY, float sizeY, float offsetY);

    int indexCurrentNote = 0;      // the next one
    int indexTile = -1;            // running number of the tile made last
    bool checkOverlapped = false;  // leave out notes that would lie on the tile before them
    float modSizeY = 0;            // developers may move all tiles

private:
    using Tiles = std::vector<engine::Ref<TileBase>>;
    struct Spot {
        float y = 0, speed = 0;
    };
    void SpawnNote(const NotePtr& note);
    Spot FindSpot(const NoteData& note);
    bool WouldOverlap(const NoteData& note, float y) const;
    float GetMaxYTop(int lane) const;
    Tiles GetTile(const NotePtr& note, int& count) const;
    void Bind(TileBase& tile) const;
    void PlaceSingle(TileBase& tile, const Spot& spot);
    void PlaceDual(TileBase& tile, TileBase& partner, const Spot& spot);
    int ChooseLane(TileBase& tile, int notesTaken);
    int KeepLane(TileBase& tile);
    void MakeRoomFor(TileBase& tile, int lane);
    void Place(TileBase& tile, int lane, const Spot& spot, float contentSpeed);
    NotePtr Upcoming(int notesAhead) const;  // null after the last one

    GamePlayCore& core_;
};

}  // namespace game
