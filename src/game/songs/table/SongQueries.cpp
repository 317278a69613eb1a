// Lists of songs that screens and rewards ask for.
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

constexpr int kAnyCategory = -2;
constexpr int kUsualPrice = 50;

PlayerDataService& Player() { return PlayerDataService::Instance(); }

bool IsPackOrPopular(const ConfigSongDataItem& song) {
    const char* name = engine::TypeOf<SongTypes>().Name(static_cast<int>(song.Types_S()));
    return song.Types_S() == SongTypes::POPULAR || (name && std::string_view(name).find("PACK") != std::string::npos);
}

// Whether the player has come by the song in the way of its kind.
bool IsCollected(const ConfigSongDataItem& song, int level) {
    switch (song.Types_S()) {
        case SongTypes::LEVEL: return level >= song.levelUnlock;
        case SongTypes::RUBY:
        case SongTypes::COIN:
        case SongTypes::LEVEL_REWARD:
        case SongTypes::PACK_DIAMOND:
        case SongTypes::PACK_COIN:
        case SongTypes::EVENT: return Player().IsSongPurchased(song.IdToString());
        case SongTypes::PACK: {
            const auto& packs = ConfigManager::Instance().configSongPack;
            const auto pack = packs ? packs->GetPackContanSongId(song.GetCorrectSongId()) : nullptr;
            return pack && Player().IsBoughtPack(pack->id);
        }
        default: return false;
    }
}

}  // namespace

SongList ConfigSongData::Where(engine::FunctionRef<bool(ConfigSongDataItem&)> test) const {
    SongList found;
    std::ranges::copy_if(records, std::back_inserter(found), [&](const SongPtr& song) { return test(*song); });
    return found;
}

SongList ConfigSongData::GetSongListFilter(SongListTabType type, int category) {
    const auto ofCategory = [&](const ConfigSongDataItem& song) {
        return song.Category == category || (category == kAnyCategory && song.Category >= 0);
    };
    switch (type) {
        case SongListTabType::NORMAL:
            return Where([&](ConfigSongDataItem& song) { return song.priceRuby < 1 && ofCategory(song); });
        case SongListTabType::PREMIUM:
            return Where([&](ConfigSongDataItem& song) {
                return (song.priceRuby > 0 || song.priceCoin > 0) && !song.UnlockWithVideo() && ofCategory(song);
            });
        case SongListTabType::SONGS:
            return Where([&](ConfigSongDataItem& song) { return !IsPackOrPopular(song) && ofCategory(song); });
        case SongListTabType::FARIVOTE: {
            SongList songs = GetListFavorite();
            std::erase_if(songs, [&](const SongPtr& song) { return !ofCategory(*song); });
            return songs;
        }
        case SongListTabType::CHART: return GetListChart();
        default: return {};
    }
}

SongList ConfigSongData::GetListFavorite() {
    const std::vector<std::string>& ids = Player().GetPlayerData().favorite;
    const std::unordered_set<std::string_view> liked(ids.begin(), ids.end());
    return Where([&](ConfigSongDataItem& song) { return liked.contains(song.GetCorrectSongId()); });
}

SongList ConfigSongData::GetListChart() {
    SongList songs;
    for (const ChartDataParseItem& ranked :
         ChartRankingManager::Instance().data.value_or(std::vector<ChartDataParseItem>())) {
        const auto found = std::ranges::find(records, ranked.id, [](const SongPtr& song) { return song->id; });
        if (found == records.end()) continue;
        (*found)->chartData = ranked;
        songs.push_back(*found);
    }
    return songs;
}

std::vector<std::string> ConfigSongData::GetAllSongIds() const {
    std::vector<std::string> ids;
    for (const SongPtr& song : records) ids.push_back(song->IdToString());
    return ids;
}
std::vector<std::string> ConfigSongData::GetAllIdSongs() const {
    std::vector<std::string> ids;
    for (const SongPtr& song : records) ids.push_back(song->GetCorrectSongId());
    return ids;
}

SongList ConfigSongData::GetSongLockByAds(int num) {
    SongList songs;
    for (const SongPtr& song : records) {
        if (!song->UnlockWithVideo() || SongUtilities::IsOwnedByPlayer(*song)) continue;
        songs.push_back(song);
        if (static_cast<int>(songs.size()) == num) break;
    }
    return songs;
}

int ConfigSongData::GetMinimumPriceSong() const {
    int lowest = 0;
    for (const SongPtr& song : records) {
        if (song->priceRuby > 0 && (lowest == 0 || song->priceRuby < lowest)) lowest = song->priceRuby;
    }
    LogV2::Log("GetMinimumPriceSong " + std::to_string(lowest));
    return lowest == 0 ? kUsualPrice : lowest;
}

SongList ConfigSongData::GetSongsByGenre(std::string_view genre) const {
    return Where(
        [&](ConfigSongDataItem& song) { return engine::SameInAnyCase(song.genre, genre) && !IsPackOrPopular(song); });
}
SongList ConfigSongData::GetSongNormalWithLevel(int level) const {
    return Where([&](ConfigSongDataItem& song) {
        return song.priceRuby < 1 && song.levelUnlock > 0 && song.levelUnlock <= level;
    });
}

SongList ConfigSongData::OfType(std::string_view type) const {
    return Where([&](ConfigSongDataItem& song) { return song.types_Str == type; });
}
SongPtr ConfigSongData::GetSongByTypeSong(std::string_view type) const {
    const SongList songs = OfType(type);
    return songs.empty() ? nullptr : songs.front();
}

SongList ConfigSongData::GetAllSongCollected() {
    const int level = Player().GetPlayerData().Level();
    return Where([&](ConfigSongDataItem& song) { return IsCollected(song, level); });
}
SongList ConfigSongData::GetAllSongNewCollected() {
    PlayerDataModel& player = Player().GetPlayerData();
    const int level = player.Level();
    return Where([&](ConfigSongDataItem& song) {
        const bool isNew = song.Types_S() == SongTypes::PACK || !player.SongPlayed(song.GetCorrectSongId());
        return isNew && IsCollected(song, level);
    });
}

void ConfigSongData::PushUnplayedSongsToTop() {
    const auto& promote = Singleton::FeatureConfig().PromoteNewSongs;
    if (!promote.IsEnabled()) return;
    filtered_.erase("All");
    const std::vector<std::string> ids = Player().GetPlayerData().GetPlayedSongIDs();
    const std::unordered_set<std::string_view> played(ids.begin(), ids.end());
    const auto isPlayed = [&](const SongPtr& song) { return played.contains(song->GetCorrectSongId()); };
    SongList back;
    std::ranges::copy_if(records, std::back_inserter(back), isPlayed);
    std::erase_if(records, isPlayed);
    // The first places of the list are counted without the song of the day, which stands at the third.
    const int index = promote.Config().Index;
    const int place = std::clamp(index > 3 ? index - 2 : index - 1, 0, static_cast<int>(records.size()));
    records.insert(records.begin() + place, back.begin(), back.end());
}

}  // namespace game
