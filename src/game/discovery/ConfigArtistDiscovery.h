#pragma once
#include "game/config/tables/GConfigDataTable.h"

namespace game {

struct ConfigArtistDiscoveryItem {
    std::string id;  // as songs name their artists
    std::string name;
    int position = 0;
    std::string square_cover;
    std::string zrmId;  // at the music content service
    std::string region;
    DESCRIBED(ConfigArtistDiscoveryItem, id, name, position, square_cover, zrmId, region)
};

// The artists that players can look for.
class ConfigArtistDiscovery : public GConfigDataTable<ConfigArtistDiscoveryItem> {
public:
    ConfigArtistDiscovery() : GConfigDataTable("ConfigArtistDiscovery") {}
};

}  // namespace game
