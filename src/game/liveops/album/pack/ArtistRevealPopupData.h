#pragma once
#include "game/liveops/album/tables/ArtistCollectionTables.h"

namespace game {

class IArtistCollectionManager;
class SignalBus;

// What a pack holds, with the number of fragments of each artist.
struct ArtistRevealPopupData {
    std::vector<ArtistFragmentConfig> ArtistFragmentConfigList;
    IArtistCollectionManager* Manager = nullptr;
    game::SignalBus* SignalBus = nullptr;
};

}  // namespace game
