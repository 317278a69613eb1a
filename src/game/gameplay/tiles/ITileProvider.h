#pragma once
#include "game/charts/NoteData.h"

namespace game {

class TileBase;
class TileOverridedData;

// Where the play engine gets its tiles, and gives them back.
class ITileProvider {
public:
    using Tiles = std::vector<engine::Ref<TileBase>>;
    virtual ~ITileProvider() = default;
    // Templates of a theme. Kinds that it lacks are added to the list.
    virtual void SetTilePrefabs(Tiles& templates) = 0;
    virtual void AddTileOverride(std::shared_ptr<TileOverridedData> set) = 0;  // goes before those that are there
    virtual void RemoveAllOverride() = 0;                                      // except the theme's own set
    virtual void RemoveOverride(const std::shared_ptr<TileOverridedData>& set) = 0;
    // `count` says how many tiles such a note wants: two for a dual one, of which this is the first.
    virtual Tiles GetTile(const NoteData& note, int& count) = 0;
    virtual void ReuseTile(TileBase& tile) = 0;
    virtual Tiles GetTileByType(NoteDataType type, float timeAppear, int& count) = 0;
};

}  // namespace game
