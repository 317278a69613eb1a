#pragma once
#include "engine/scene/Component.h"
#include "game/gameplay/tiles/ITileOverlayProvider.h"
#include "game/gameplay/tiles/ITileProvider.h"
#include "game/kit/container/Injected.h"

namespace game {

class SignalBus;
struct MidiParsedSignal;

// Has a tile for every kind of note: from the theme, from sets that are laid over it for a while, or the usual one.
// Tiles and what is laid over them are kept for the next note.
class TileProvider : public engine::Component,
                     public ITileProvider,
                     public ITileOverlayProvider,
                     public Injected<TileProvider> {
public:
    static constexpr int kCreationOrder = -1;  // tiles are wanted from the first moment on

    Tiles Prefabs;              // the usual templates; of several for a class, the first counts
    Tiles PrefabsDarkVariants;  // in place of the same class's, while the theme is dark
    std::map<NoteOverlayType, engine::Ref<TileOverlay>> TileOverlayPrefabs;

    bool isThemeDark = false;

    void Construct(Container& resolver, SignalBus* signalBus);

    void SetTilePrefabs(Tiles& templates) override;
    void AddTileOverride(std::shared_ptr<TileOverridedData> set) override;
    void RemoveAllOverride() override;
    void RemoveOverride(const std::shared_ptr<TileOverridedData>& set) override;
    Tiles GetTile(const NoteData& note, int& count) override;
    Tiles GetTileByType(NoteDataType type, float timeAppear, int& count) override;
    void ReuseTile(TileBase& tile) override;

    Pool& TileOverlayPool() override { return overlays_; }
    TileOverlay* GetTileOverlayPrefabInstance(NoteOverlayType kind) override;
    void ReuseOverlayTile(TileOverlay& overlay) override;
    TileOverlay* SpawnOverlayTile(NoteOverlayType kind) override;
    void InitInitialOverlayTilePool(int amount) override;
    void DestroyAllPooledOverlayTiles() override;

    DESCRIBED(TileProvider, Prefabs, PrefabsDarkVariants, TileOverlayPrefabs)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    engine::Ref<TileBase> UsualTemplate(TileBase& prefab) const;
    void OnMidiParsed(const MidiParsedSignal& signal);
    void OnTileSetupComplete(TileBase& tile);
    void SetUpOverlay(NoteOverlayType kind, TileBase& tile);
    bool WantsFeverOverlay(NoteDataType type) const;
    static bool ShouldApplyLongIntervalOverlay(const TileBase& tile);
    static bool ShouldApplyMiddleAlignmentLineOverlay(const TileBase& tile);

    std::vector<std::shared_ptr<TileOverridedData>> sets_;  // later ones go before earlier ones
    Pool overlays_;
    std::optional<std::set<NoteDataType>> kindsInSong_;
    int nextMood_ = 0;  // the mood that the last mark on a tile will bring
    Container* resolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
