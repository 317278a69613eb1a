#include "game/result/list/ResultSongList.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songlists/Catalogue.h"
#include "game/songs/filters/SongFilterStrategies.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

PlayerDataModel& Player() { return PlayerDataService::Instance().GetPlayerData(); }
bool HasRecord(const ConfigSongDataItem& song) { return Player().GetPlayerSongData(song.id, song.zrmID) != nullptr; }
bool ComesFromDiscovery() { return ConfigManager::Instance().CurrentSceneType() == MergeSceneType::DISCOVERY; }

void MakeFree(ConfigSongDataItem& copy, SongTypes type) {
    copy.levelUnlock = 0;
    copy.types_Str = "LEVEL";
    copy.SetTypes_S(type);
}

void AddPlayerUnlockedSong(SongList& songs, std::size_t limit) {
    const auto& table = ConfigManager::Instance().configSongData();
    if (!table) return;
    std::set<std::string> contentIds;
    for (const auto& record : Player().PlayerSongs()) {
        if (songs.size() >= limit) return;
        const SongPtr song = record->score < 0 ? table->GetSongDataItemById(record->id, record->zrmId) : nullptr;
        if (song && (song->zrmID.empty() || contentIds.insert(song->zrmID).second)) songs.push_back(song->Clone());
    }
}

void FilterSongFromMainSongList(SongList& songs, const SongList& total, std::size_t limit, bool makesFree) {
    std::set<std::string> listed;
    for (const SongPtr& song : songs) listed.insert(song->GetCorrectSongId());
    for (const SongPtr& song : total) {
        if (songs.size() >= limit) return;
        if (!song || HasRecord(*song) || !listed.insert(song->GetCorrectSongId()).second) continue;
        songs.push_back(song->Clone());
        if (makesFree) MakeFree(*songs.back(), SongTypes::TUTORIAL_REWARD);
    }
}

}  // namespace

SongList suggestions::TotalList(const std::string& songTab) {
    const ConfigManager& config = ConfigManager::Instance();
    if (ComesFromDiscovery() && config.cacheAlbumID > 0 && config.CurrentSearchTxt.empty() && config.configSongPack) {
        for (const auto& album : config.configSongPack->GetAllPacks()) {
            if (album->id == config.cacheAlbumID) return album->ChildSongItems;
        }
    }
    return config.configSongData() ? config.configSongData()->GetSongListFilter2(songTab) : SongList();
}

SongList suggestions::OfHomeTab(const std::string& songTab) {
    if (ComesFromDiscovery() || !ConfigManager::Instance().configSongData()) return {};
    SongFilterContext context;
    context.ConfigSongData = ConfigManager::Instance().configSongData();
    SuggestedSongFilterStrategy suggested;
    YourSongFilterStrategy own;
    for (ISongFilterStrategy* tab : std::initializer_list<ISongFilterStrategy*>{&suggested, &own}) {
        if (tab->Key() == songTab) return tab->GetSongConfigs(context);
    }
    return {};
}

SongList suggestions::Collect(const SongList& total, std::size_t limit, bool makesFree) {
    SongList songs;
    if (!ComesFromDiscovery()) AddPlayerUnlockedSong(songs, limit);
    FilterSongFromMainSongList(songs, total, limit, makesFree);
    if (ComesFromDiscovery()) AddPlayerUnlockedSong(songs, limit);
    return songs;
}

SongPtr suggestions::SongOfTheDay(const SongList& suggested, const SongList& total) {
    const std::optional<SongIds> today = GlobalService::Instance().songOfTheDayID();
    if (!today || !GlobalService::Instance().IsSOTDExist()) return nullptr;
    const auto& [id, contentId] = *today;
    if (Player().GetPlayerSongData(id, contentId)) return nullptr;
    for (const SongList* songs : {&suggested, &total}) {
        for (const SongPtr& song : *songs) {
            if (song && (song->id == id || (!contentId.empty() && song->zrmID == contentId))) return song;
        }
    }
    return nullptr;
}

SongList suggestions::FillUp(const SongList& suggested, std::size_t rows) {
    SongList more;
    for (const SongPtr& song : CatalogueSongs()) {
        if (rows + more.size() >= kCount) break;
        if (!ContainsSong(suggested, *song)) more.push_back(song);
    }
    return more;
}

SongList suggestions::Promoted() {
    std::string country = engine::ToUpper(GeoLocationManager::Instance().GetCountryCode());
    if (country == "BG") country = "KR";  // the entry for Korea is Bulgaria's, too: one of its own would not be read
    const auto& entries = Singleton::FeatureConfig().SongPromotion.Config().SongPromoteDatas;
    const auto entry = std::ranges::find(entries, country, &SongPromoteData::CountryCode);
    if (entry == entries.end()) return {};
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    const bool areFree = flow && flow->freeRecmd && !GlobalService::Instance().cacheIsTutorialDone;
    SongList songs;
    for (const std::string& text : entry->SongIds) {
        const int id = engine::ParseNumber<int>(engine::Trim(text)).value_or(0);
        const SongPtr song = IsListed(id) ? CatalogueSong(id) : nullptr;
        if (!song || HasRecord(*song)) continue;
        songs.push_back(song->Clone());
        if (areFree) MakeFree(*songs.back(), SongTypes::LEVEL);
    }
    return songs;
}

SongList ResultSongListController::GetSongList() {
    using namespace suggestions;
    const SongList total = TotalList("All");
    SongList songs = Collect(total, kCount, false);
    if (SongPtr today = SongOfTheDay(songs, total)) songs.insert(songs.begin() + !songs.empty(), std::move(today));
    std::ranges::copy(FillUp(songs, songs.size()), std::back_inserter(songs));
    return songs;
}

std::shared_ptr<ISongModel> ResultSongListController::GetSongModel(const std::string& id) const {
    return Player().GetPlayerSongData(id);
}

}  // namespace game
