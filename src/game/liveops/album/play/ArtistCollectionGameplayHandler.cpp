/*
 * Puts stickers on the tiles of fragment notes during a song and answers their hits. The setup
 * signal clears the last song and hands the new notes to the manager, which then decides for each
 * tile and hit whether its note carries a fragment. Two maps keyed by note order link these steps:
 * one holds the stickers, the other the tiles, so that a hit can find both. A hit removes the
 * sticker, plays a burst and fires a signal.
 */
#include "game/liveops/album/play/ArtistCollectionGameplayHandler.h"

#include "engine/draw/Camera.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/tables/ArtistCollectionSignals.h"

namespace game {

namespace {

constexpr float kBelowEdge = 0.984f;  // units from a tile's upper edge to the middle of its sticker

}  // namespace

ArtistCollectionGameplayHandler::ArtistCollectionGameplayHandler(IArtistCollectionManager* manager,
                                                                 SignalBus& signalBus, CollectionTilePrefabs prefabs)
    : _manager(manager), _signalBus(signalBus), prefabs_(std::move(prefabs)) {
    using Me = ArtistCollectionGameplayHandler;
    subscriptions_.Add(signalBus.Subscribe<ArtistCollectionGameplaySetupSignal>({this, &Me::OnGameplaySetup}))
        .Add(signalBus.Subscribe<TileSetupSignal>({this, &Me::OnTileSetup}))
        .Add(signalBus.Subscribe<TileHitSignal>({this, &Me::OnTileHit}));
}

// Subscriptions go first, so no tile signal can add a sticker after the cleanup.
void ArtistCollectionGameplayHandler::Dispose() {
    subscriptions_.Dispose();
    Cleanup();
}

void ArtistCollectionGameplayHandler::Cleanup() {
    // The map is emptied before the stickers are destroyed, so nothing can reach them through it
    // meanwhile.
    for (const auto& [order, sticker] : std::exchange(_tileStickerMap, {})) {
        if (sticker) engine::Destroy(*sticker);
    }
    _tileTransformMap.clear();
}

bool ArtistCollectionGameplayHandler::IsEnabledAndInitialized() const {
    return _manager && _manager->IsInitialized() && _manager->IsEnable();
}
bool ArtistCollectionGameplayHandler::IsFragmentNote(const NotePtr& noteData) const {
    return _manager && _manager->IsFragmentNote(noteData) && IsEnabledAndInitialized();
}
void ArtistCollectionGameplayHandler::SetupFragmentData(const NoteList& noteDatas) const {
    if (IsEnabledAndInitialized()) _manager->SetUpFragmentData(noteDatas);
    else if (_manager) _manager->SetUpFragmentData({});  // none of the song before
}

void ArtistCollectionGameplayHandler::OnGameplaySetup(const ArtistCollectionGameplaySetupSignal& signal) {
    LogV2::Log("Setup Note");
    Cleanup();
    if (!signal.NoteDatas.empty()) SetupFragmentData(signal.NoteDatas);
}

void ArtistCollectionGameplayHandler::OnTileSetup(const TileSetupSignal& signal) {
    if (!signal.Note || !signal.TileTransform) return;
    // Comes before the fragment test, because a tile that now carries a plain note must lose its
    // old sticker too.
    RemoveStickersOn(*signal.TileTransform);  // tiles are used again
    if (!prefabs_.collectionStickerPrefab || !IsFragmentNote(signal.Note)) return;
    const int order = signal.Note->noteOrder;
    _tileTransformMap[order] = signal.TileTransform;
    // A note that is set up twice would otherwise leave its first sticker behind when the map
    // entry is overwritten.
    RemoveSticker(order);
    engine::Entity& sticker = engine::Copy(*prefabs_.collectionStickerPrefab, signal.TileTransform.Get());
    // Measured down from the upper edge, so the height of the tile does not matter to the gap: a
    // tile of 3 units puts the sticker at 2.016.
    sticker.SetLocalPosition({0, signal.TileSizeY - kBelowEdge, 0});
    _tileStickerMap[order] = sticker;
}

void ArtistCollectionGameplayHandler::OnTileHit(const TileHitSignal& signal) {
    if (!IsFragmentNote(signal.Note)) return;
    RemoveSticker(signal.NoteOrder);
    if (prefabs_.collectionPackParticlePrefab) {
        const auto tile = _tileTransformMap.find(signal.NoteOrder);
        // The tile may be unknown or already gone; the burst then starts at the position of the
        // hit.
        const bool isKnown = tile != _tileTransformMap.end() && tile->second;
        const auto* core = engine::TheWorld().FindAny<GamePlayCore>();
        // The burst hangs on the camera and not on the tile, so it does not go with the tile.
        // Without a core or camera it gets no parent.
        engine::Entity* camera = core && core->cam ? &core->cam->Owner() : nullptr;
        engine::Entity& burst = engine::Copy(*prefabs_.collectionPackParticlePrefab, camera);
        burst.SetRotation({1, 0, 0, 0});
        // Set in world space after the parent is given, so the place of the camera does not shift
        // it.
        burst.SetPosition(isKnown ? tile->second->Position() : signal.HitPosition);
        if (auto* particles = burst.Get<engine::Particles>())
            particles->ended += {burst, [&burst] { engine::Destroy(burst); }};
    }
    // Fired even when there is no particle prefab: the hit counts without its burst.
    _signalBus.Fire(OnArtistCollectionFragmentHitSignal());
}

void ArtistCollectionGameplayHandler::RemoveSticker(int noteOrder) {
    const auto sticker = _tileStickerMap.find(noteOrder);
    if (sticker == _tileStickerMap.end()) return;
    if (sticker->second) engine::Destroy(*sticker->second);
    _tileStickerMap.erase(sticker);
}

void ArtistCollectionGameplayHandler::RemoveStickersOn(const engine::Entity& tile) {
    // The map is keyed by note order, which says nothing about the tile's earlier note, so the
    // sticker's parent is compared. Entries whose sticker is already gone are dropped on the way.
    std::erase_if(_tileStickerMap, [&](const auto& shown) {
        const engine::Ref<engine::Entity>& sticker = shown.second;
        if (sticker && sticker->Parent() != &tile) return false;
        if (sticker) engine::Destroy(*sticker);
        return true;
    });
}

}  // namespace game
