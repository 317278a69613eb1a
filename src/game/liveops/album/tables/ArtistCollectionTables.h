#pragma once
// What the sticker album is made of: artists and their sets, as two sheets name them, and the rewards of full pages.
#include "engine/base/OrderedMap.h"
#include "engine/base/types/Type.h"

namespace game {

// An artist's sticker. The lists of a draw carry the number of fragments drawn in FragmentNumber.
struct ArtistFragmentConfig {
    std::string ArtistId;
    std::string ArtistName;
    int FragmentNumber = 0;  // that make it complete; 0: nothing does
    std::string CollectionSetId;
    std::string ArtistCoverImageUrl;
    std::string ArtistStickerImageUrl;  // the address of its picture; empty: it has none
    int FragmentWeight = 0;             // in the draw
    DESCRIBED(ArtistFragmentConfig, ArtistId, ArtistName, FragmentNumber, CollectionSetId, ArtistCoverImageUrl,
              ArtistStickerImageUrl, FragmentWeight)
};

// A named value of a reward: { "SongId", "17" }.
struct ItemDataKey {
    static constexpr const char *SONG_ID = "SongId", *TYPE = "type", *AMOUNT = "amount", *DIFFICULTY = "difficulty",
                                *ID = "id";
};
struct ItemName {
    static constexpr const char *ID = "id", *COIN = "Coin", *SONG = "Song";
};

// One entry of a reward: so many coins, or songs.
struct Item {
    std::string Id;  // an ItemName
    engine::OrderedMap<std::string, std::string> Data;

    int Amount() const { return GetIntData(ItemDataKey::AMOUNT, 1); }
    void SetAmount(int amount) { SetData(ItemDataKey::AMOUNT, std::to_string(amount)); }
    std::string Difficulty() const { return GetData(ItemDataKey::DIFFICULTY); }
    std::string GetData(const std::string& key, const std::string& defaultValue = {}) const;
    int GetIntData(const std::string& key, int defaultValue = 0) const;
    void SetData(const std::string& key, const std::string& value);
    DESCRIBED(Item, Id, Data)
};

// Reads rewards as sheets write them: "Song-amount:2|difficulty:easy, Coin-500".
struct ItemConfigParser {
    static std::vector<Item> ParseItemReward(std::string_view rewardData);
};

struct ArtistCollectionSetConfig {
    std::string CollectionSetId;  // a letter, or the letters of several sets: the whole album
    std::string SetName;
    std::string RewardDatas;
    std::vector<Item> GetRewardDatas() const { return ItemConfigParser::ParseItemReward(RewardDatas); }
    std::string Title() const;  // its name in the player's language, if there is one
    DESCRIBED(ArtistCollectionSetConfig, CollectionSetId, SetName, RewardDatas)
};

struct CollectionSetData {
    ArtistCollectionSetConfig CollectionConfig;
    std::vector<ArtistFragmentConfig> ArtistFragmentConfigs;
    DESCRIBED(CollectionSetData, CollectionConfig, ArtistFragmentConfigs)
};

struct ArtistCollectionSetId {
    static constexpr const char *None = "None", *A = "A", *B = "B", *C = "C", *D = "D", *E = "E", *ABCDE = "ABCDE",
                                *F = "F", *G = "G", *ABCDEF = "ABCDEF";
};

// Nothing for a sheet that makes no sense.
struct ArtistCollectionDataParser {
    static std::optional<std::vector<ArtistFragmentConfig>> LoadArtistConfig(std::string_view tsv);
    static std::optional<std::vector<ArtistCollectionSetConfig>> LoadCollectionSetConfig(std::string_view tsv);
};

// What the player has, as it is saved.
struct ArtistCollectionData {
    using Owned = engine::OrderedMap<std::string, int>;  // fragments of each artist

    int ArtistFragment = 0;  // hit in songs, and still in the pack
    int StickerStar = 0;
    bool IsShowCollectionTutorialDone = false;
    bool IsAnnouncePopupShown = false;
    Owned OwnArtistDic;

    void AddOwnArtistFragment(const std::string& artistId, int amount);
    int GetOwnArtistFragmentNumber(const std::string& artistId) const;
    Owned GetOwnArtistFragmentInSet(const CollectionSetData& setData) const;
    DESCRIBED(ArtistCollectionData, ArtistFragment, StickerStar, IsShowCollectionTutorialDone, IsAnnouncePopupShown,
              OwnArtistDic)
};

}  // namespace game
