#include "game/liveops/album/tables/ArtistCollectionTables.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/TSVParser.h"
#include "game/ui/LocalizationData.h"

namespace game {

namespace {

constexpr int kMostOwned = 1'000'000'000;  // what a player can have of one artist

std::pair<std::string, std::optional<std::string>> SplitAtFirst(std::string_view text, char mark) {
    const std::size_t at = text.find(mark);
    if (at == std::string_view::npos) return {engine::Trim(text), {}};
    return {engine::Trim(text.substr(0, at)), engine::Trim(text.substr(at + 1))};
}

Item ReadItem(std::string_view piece) {
    const auto [kind, value] = SplitAtFirst(piece, '-');
    Item item{kind, {}};
    if (value && value->find(':') != std::string_view::npos) {
        for (const std::string& part : engine::Split(*value, "|")) {
            const auto [key, named] = SplitAtFirst(part, ':');
            if (named) item.SetData(key, *named);
        }
    } else if (value) {
        const bool isNumber = engine::ParseNumber<int>(*value).has_value();
        item.SetData(isNumber ? ItemDataKey::AMOUNT : ItemDataKey::DIFFICULTY, *value);
    }
    if (!item.Data.Has(ItemDataKey::AMOUNT)) item.SetAmount(1);
    return item;
}

}  // namespace

std::string Item::GetData(const std::string& key, const std::string& defaultValue) const {
    return Data.Or(key, defaultValue);
}

int Item::GetIntData(const std::string& key, int defaultValue) const {
    return engine::ParseNumber<int>(GetData(key)).value_or(defaultValue);
}

void Item::SetData(const std::string& key, const std::string& value) {
    if (!key.empty()) Data[key] = value;
}

std::vector<Item> ItemConfigParser::ParseItemReward(std::string_view rewardData) {
    std::vector<Item> items;
    for (const std::string& piece : engine::Split(rewardData, ",")) {
        if (!engine::Trim(piece).empty()) items.push_back(ReadItem(piece));
    }
    return items;
}

std::optional<std::vector<ArtistFragmentConfig>> ArtistCollectionDataParser::LoadArtistConfig(std::string_view tsv) {
    LogV2::Log("tsv: " + std::string(tsv));
    auto artists = TSVParser::ParseTSVData<ArtistFragmentConfig>(tsv);
    if (!artists || artists->empty()) return {};
    LogV2::Log("Artist Config after parse: " + engine::WriteJson(*artists));
    return artists;
}

std::optional<std::vector<ArtistCollectionSetConfig>> ArtistCollectionDataParser::LoadCollectionSetConfig(
    std::string_view tsv) {
    LogV2::Log("tsv: " + std::string(tsv));
    auto sets = TSVParser::ParseTSVData<ArtistCollectionSetConfig>(tsv);
    if (!sets || sets->empty()) return {};
    return sets;
}

// Texts go by the name, not the id: a downloaded table may give the same ids to other sets.
std::string ArtistCollectionSetConfig::Title() const {
    return LocalizationData::Get("album.volume." + SetName, SetName);
}

void ArtistCollectionData::AddOwnArtistFragment(const std::string& artistId, int amount) {
    int& owned = OwnArtistDic[artistId];
    owned = static_cast<int>(std::clamp<std::int64_t>(std::int64_t{owned} + amount, 0, kMostOwned));
}

int ArtistCollectionData::GetOwnArtistFragmentNumber(const std::string& artistId) const {
    return OwnArtistDic.Or(artistId, 0);
}

ArtistCollectionData::Owned ArtistCollectionData::GetOwnArtistFragmentInSet(const CollectionSetData& setData) const {
    Owned owned;
    for (const auto& [artist, count] : OwnArtistDic) {
        const bool isOfSet = std::ranges::any_of(
            setData.ArtistFragmentConfigs, [&](const ArtistFragmentConfig& row) { return row.ArtistId == artist; });
        if (isOfSet) owned[artist] = count;
    }
    return owned;
}

}  // namespace game
