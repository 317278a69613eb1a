#pragma once
#include "game/songs/ConfigSongDataItem.h"

namespace game {

enum class TypesPack : int { NONE = 0, DIAMOND = 2, FREE = 3 };
DESCRIBED_ENUM(TypesPack, NONE, DIAMOND, FREE)

// Groups of packs, as the sheet names them.
struct GROUP_PACK {
    static constexpr std::string_view NORMAL = "NORMAL";
    static constexpr std::string_view POPULAR = "POPULAR ";  // with the space
};

// An album: songs under one name and cover.
struct ConfigSongPackItem {
    static constexpr int kFavorites = 10000;  // the pack of the player's own choice, filled elsewhere

    int id = 0;
    int position = 0;  // within its group
    std::string albumName, description;
    std::string backgroundUrl;
    std::string note;
    int priceDiamond = 15;
    std::string eventName;   // begins the names of its analytics events
    std::string str_songID;  // joined by "," or ";"
    std::string str_typeP;   // a TypesPack
    float trialTime = 0;     // seconds for which one of its songs may be tried
    std::string group_pack{GROUP_PACK::NORMAL};
    float countDownTime = 3;
    int priceET = 0;
    std::string coverimage, trialimage, backgroundUrlspecial;
    std::string country;  // joined by ";"; GL: everyone's
    std::string str_promoteSongIds;

    SongList ChildSongItems;
    bool state = false, isSale = false;
    std::string party_id;

    const std::vector<std::string>& SongIDs() const;
    const std::vector<std::string>& PromoteSongIds() const;
    TypesPack TypeP() const;
    static TypesPack GetTypePFromString(std::string_view text);  // a name or number; NONE for anything else
    const std::vector<std::string>& ListCountrySupport() const;
    bool IsMatchID(std::string_view packId) const { return packId == std::to_string(id); }

    void RefreshSongDataItems();  // copies of the catalogue's songs, marked with the pack
    SongPtr GetSongChildByIndex(int index);
    void ValidateSongIDs();  // forgets songs that the catalogue has not
    int FindSongIndex(std::string_view songId) const;

    // The columns of the sheet, in their order.
    DESCRIBED(ConfigSongPackItem, id, position, (albumName, Mark::EmptyCell("")), (description, Mark::EmptyCell("")),
              (backgroundUrl, Mark::EmptyCell("")), (note, Mark::EmptyCell("")), (priceDiamond, Mark::EmptyCell("0")),
              (eventName, Mark::EmptyCell("")), (str_songID, Mark::EmptyCell("")), (str_typeP, Mark::EmptyCell("")),
              (trialTime, Mark::EmptyCell("0")), (group_pack, Mark::EmptyCell("NORMAL")),
              (countDownTime, Mark::EmptyCell("3")), (priceET, Mark::EmptyCell("0")), (coverimage, Mark::EmptyCell("")),
              (trialimage, Mark::EmptyCell("")), (backgroundUrlspecial, Mark::EmptyCell("")),
              (country, Mark::EmptyCell("")), (str_promoteSongIds, Mark::EmptyCell("")))

private:
    SongList KnownSongs() const;

    mutable std::optional<std::vector<std::string>> songIds_, promoted_, countries_;
    bool hasChildren_ = false;
};

}  // namespace game
