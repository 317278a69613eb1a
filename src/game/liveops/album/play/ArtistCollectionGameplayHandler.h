#pragma once
#include "engine/scene/Entity.h"
#include "game/charts/NoteData.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

class IArtistCollectionManager;
class SignalBus;
struct ArtistCollectionGameplaySetupSignal;
struct TileHitSignal;
struct TileSetupSignal;

// What a play shows on tiles with a fragment, and where one is hit. Either may be missing.
struct CollectionTilePrefabs {
    engine::Ref<engine::Entity> collectionStickerPrefab, collectionPackParticlePrefab;
};

// Lets tiles of a play carry fragments, and tells when one was hit.
class ArtistCollectionGameplayHandler : public engine::Object {
public:
    ArtistCollectionGameplayHandler(IArtistCollectionManager* manager, SignalBus& signalBus,
                                    CollectionTilePrefabs prefabs);
    void Dispose();

    bool IsEnabledAndInitialized() const;
    bool IsFragmentNote(const NotePtr& noteData) const;
    void SetupFragmentData(const NoteList& noteDatas) const;
    engine::Entity* CollectionStickerPrefab() const { return prefabs_.collectionStickerPrefab.Get(); }
    engine::Entity* CollectionPackParticle() const { return prefabs_.collectionPackParticlePrefab.Get(); }

private:
    void OnGameplaySetup(const ArtistCollectionGameplaySetupSignal& signal);
    void OnTileSetup(const TileSetupSignal& signal);
    void OnTileHit(const TileHitSignal& signal);
    void RemoveSticker(int noteOrder);
    void RemoveStickersOn(const engine::Entity& tile);
    void Cleanup();

    IArtistCollectionManager* _manager;
    SignalBus& _signalBus;
    CollectionTilePrefabs prefabs_;
    SubscriptionBag subscriptions_;
    std::map<int, engine::Ref<engine::Entity>> _tileStickerMap, _tileTransformMap;  // by note order
};

}  // namespace game
