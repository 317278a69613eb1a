#pragma once
#include "game/config/tables/GConfigDataTable.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

// All albums, in the order of their sheet.
class ConfigSongPack : public GConfigDataTable<ConfigSongPackItem> {
public:
    ConfigSongPack() : GConfigDataTable("ConfigSongPack") {}
    const Records& GetAllPacks() const { return records; }
    const Records& GetSortedPack();  // those of the player's country, and everyone's, before the others
    Record GetPackById(int id) const;
    Record GetPackById(std::string_view id) const;
    Record GetPackContanSongId(std::string_view songId) const;  // the first one that has the song
    Record GetPackContainsPromoteSongId(std::string_view songId) const;
    Records GetAllPacksByGroup(std::string_view group) const;
    void RefreshAllPacks();

private:
    std::optional<Records> sorted_;
};

}  // namespace game
