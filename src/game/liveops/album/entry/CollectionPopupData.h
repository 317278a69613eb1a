#pragma once
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace game {

class IArtistCollectionManager;
class SignalBus;

// What the album as a screen, its announcement and its tutorial are opened with.
struct CollectionGeneralPopupData {
    IArtistCollectionManager* Manager = nullptr;
    game::SignalBus* SignalBus = nullptr;
};

// For one volume from near, and for its completion.
struct CollectionSetPopupData {
    game::CollectionSetData CollectionSetData;
    IArtistCollectionManager* Manager = nullptr;
    game::SignalBus* SignalBus = nullptr;
};

// For one sticker from near.
struct CollectionStickerDetailPopupData {
    game::ArtistFragmentConfig ArtistFragmentConfig;
    IArtistCollectionManager* Manager = nullptr;
    game::SignalBus* SignalBus = nullptr;
};

}  // namespace game
