#pragma once
#include "game/config/tables/GConfigDataTable.h"

namespace game {

struct ConfigArtistAndGenreItem {
    int ID = 0;
    std::string ArtistName, CoverURL;
    int Priority = 0, Position = 0;
    bool IsArtist() const { return ID > 20000; }  // the others are genres
    DESCRIBED(ConfigArtistAndGenreItem, ID, ArtistName, CoverURL, (Priority, engine::Mark::EmptyCell("0")),
              (Position, engine::Mark::EmptyCell("0")))
};

// The table of artists and genres that a player can choose from.
class ConfigArtistAndGenreData : public GConfigDataTable<ConfigArtistAndGenreItem> {
public:
    ConfigArtistAndGenreData() : GConfigDataTable("ConfigArtistData") {}
    void OnDataLoaded() override { RebuildIndexField("ID"); }
    Record GetQuestItemById(int id) const { return FindRecordByIndex("ID", id); }
    void SplitArtistAndGenre() {  // throws when an id is there twice
        ListArtistItem.clear();
        ListGenreItem.clear();
        for (const Record& item : records) {
            if ((item->IsArtist() ? ListArtistItem : ListGenreItem).try_emplace(item->ID, item).second) continue;
            throw std::invalid_argument("two artists or genres have the id " + std::to_string(item->ID));
        }
    }
    std::map<int, Record> ListArtistItem, ListGenreItem;
};

}  // namespace game
