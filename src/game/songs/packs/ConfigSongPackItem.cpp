#include "game/songs/packs/ConfigSongPackItem.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

const std::vector<std::string>& Once(std::optional<std::vector<std::string>>& kept, const std::string& text) {
    if (!kept) kept = ConfigSongDataItem::GetStringFromString(text);
    return *kept;
}

bool HasCatalogue() { return ConfigManager::Instance().configSongData() != nullptr; }

std::vector<std::string> IdsOf(const SongList& songs) {
    std::vector<std::string> ids;
    for (const SongPtr& song : songs) ids.push_back(song->IdToString());
    return ids;
}

}  // namespace

const std::vector<std::string>& ConfigSongPackItem::SongIDs() const { return Once(songIds_, str_songID); }
const std::vector<std::string>& ConfigSongPackItem::PromoteSongIds() const {
    return Once(promoted_, str_promoteSongIds);
}
const std::vector<std::string>& ConfigSongPackItem::ListCountrySupport() const {
    if (!countries_) countries_ = engine::Split(country, ";");
    return *countries_;
}

TypesPack ConfigSongPackItem::TypeP() const { return GetTypePFromString(str_typeP); }
TypesPack ConfigSongPackItem::GetTypePFromString(std::string_view text) {
    if (const std::optional<int> number = engine::ParseNumber<int>(text)) return static_cast<TypesPack>(*number);
    return static_cast<TypesPack>(engine::TypeOf<TypesPack>().Number(text).value_or(0));
}

SongList ConfigSongPackItem::KnownSongs() const {
    SongList songs;
    const auto& table = ConfigManager::Instance().configSongData();
    for (const std::string& songId : SongIDs()) {
        const std::optional<int> number = engine::ParseNumber<int>(songId);
        SongPtr song = number ? table->GetSongDataItemById(*number) : nullptr;
        if (song) songs.push_back(std::move(song));
    }
    return songs;
}

void ConfigSongPackItem::RefreshSongDataItems() {
    if (!HasCatalogue()) return;
    const SongList known = KnownSongs();
    ChildSongItems.clear();
    for (const SongPtr& song : known) {
        song->fakePackid = id;
        ChildSongItems.push_back(song->Clone());
        ChildSongItems.back()->packid = id;
    }
    songIds_ = IdsOf(known);
    hasChildren_ = true;
}

SongPtr ConfigSongPackItem::GetSongChildByIndex(int index) {
    if (id != kFavorites && HasCatalogue() && !std::exchange(hasChildren_, true)) {
        ChildSongItems = KnownSongs();
        songIds_ = IdsOf(ChildSongItems);
    }
    const bool isThere = index >= 0 && index < static_cast<int>(ChildSongItems.size());
    return isThere ? ChildSongItems[static_cast<std::size_t>(index)] : nullptr;
}

void ConfigSongPackItem::ValidateSongIDs() {
    if (id == kFavorites || !HasCatalogue()) return;
    std::vector<std::string> known = IdsOf(KnownSongs());
    if (known.size() == SongIDs().size()) return;
    songIds_ = std::move(known);
    LogV2::LogWarning("Number of songs changed in Album : " + albumName + " ---> " + std::to_string(songIds_->size()));
}

int ConfigSongPackItem::FindSongIndex(std::string_view songId) const {
    if (songId.empty()) return -1;
    const auto child = std::ranges::find_if(
        ChildSongItems, [&](const SongPtr& song) { return song->zrmID == songId || song->IdToString() == songId; });
    if (child != ChildSongItems.end()) return static_cast<int>(child - ChildSongItems.begin());
    const auto listed = std::ranges::find(SongIDs(), songId);
    return listed == SongIDs().end() ? -1 : static_cast<int>(listed - SongIDs().begin());
}

}  // namespace game
