#pragma once
#include "game/charts/NoteData.h"
#include "game/gameplay/tiles/ITileProvider.h"

namespace engine {
class Entity;
struct Type;
}  // namespace engine

namespace game {

class Container;

// A set of tile templates for all of a song or some stretches of it, with its idle tiles. Where several templates serve
// a kind, the first one does.
class TileOverridedData {
public:
    using Tiles = ITileProvider::Tiles;
    using Range = std::pair<float, float>;  // chart time, both ends included

    // Without ranges it is always in force. `resolver` may be null.
    TileOverridedData(std::vector<Range> ranges, Tiles templates, Container* resolver);

    void SetRanges(std::vector<Range> ranges) { ranges_ = std::move(ranges); }
    void SetTrans(engine::Entity& parent);                                       // of all its tiles
    void PoolPrefabs(const std::optional<std::set<NoteDataType>>& kindsInSong);  // made before they are needed
    static int GetPoolSize(NoteDataType kind);

    bool IsActiveAndSupport(const engine::Type& tileClass, float time) const;
    TileBase* GetPrefab(const engine::Type& tileClass) const;  // null when it has none
    TileBase* GetPrefabInstance(const engine::Type& tileClass);
    void ReuseTile(TileBase& tile);
    void DestroyAll();

private:
    TileBase* Make(TileBase& prefab);
    std::vector<Range> ranges_;
    Tiles templates_;
    Container* resolver_;
    engine::Ref<engine::Entity> parent_;
    std::unordered_map<const engine::Type*, Tiles> idle_;  // by their own class
};

}  // namespace game
