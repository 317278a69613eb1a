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

// The data of the popups that show one volume, and celebrate its completion.
struct CollectionSetPopupData {
    game::CollectionSetData CollectionSetData;
    IArtistCollectionManager* Manager = nullptr;
    game::SignalBus* SignalBus = nullptr;
};

// The data of the popup that shows one sticker.
struct CollectionStickerDetailPopupData {
    game::ArtistFragmentConfig ArtistFragmentConfig;
    IArtistCollectionManager* Manager = nullptr;
    game::SignalBus* SignalBus = nullptr;
};

}  // namespace game
