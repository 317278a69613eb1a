#pragma once
#include "engine/base/types/Type.h"
#include "game/config/tables/GConfigDataTable.h"

namespace game {

struct ConfigArtistDiscoveryItem {
    std::string id;  // as songs name their artists
    std::string name;
    int position = 0;
    std::string square_cover;
    std::string zrmId;  // the artist's id at the music content service
    std::string region;
    DESCRIBED(ConfigArtistDiscoveryItem, id, name, position, (square_cover, Mark::EmptyCell("")),
              (zrmId, Mark::EmptyCell("")), (region, Mark::EmptyCell("")))
};

// The artists that players can look for.
class ConfigArtistDiscovery : public GConfigDataTable<ConfigArtistDiscoveryItem> {
public:
    ConfigArtistDiscovery() : GConfigDataTable("ConfigArtistDiscovery") {}
    void OnDataLoaded() override { RebuildIndexField("id"); }

    Record GetArtistById(const std::string& id) const { return FindRecordByIndex("id", id); }
    Records GetSortedArtist() const {
        Records sorted = records;
        std::ranges::stable_sort(sorted, {}, &ConfigArtistDiscoveryItem::position);
        return sorted;
    }
};

}  // namespace game
