#include "game/rewards/RewardSongs.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game::RewardSongs {
namespace {

bool IsSongOfTheDay(const ConfigSongDataItem& song) {
    return GlobalService::Instance().IsSongOfTheDay(song.zrmID, song.id);
}

}  // namespace

SongPtr Find(int id) {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs ? songs->GetSongDataItemById(id) : nullptr;
}

SongList Catalogue() {
    const auto& songs = ConfigManager::Instance().configSongData();
    return songs ? songs->records : SongList();
}

SongList Pick(const SongList& pool, int limit, engine::FunctionRef<bool(const ConfigSongDataItem&)> test) {
    SongList picked;
    for (const SongPtr& song : pool) {
        if (std::ssize(picked) >= limit) break;
        if (song && test(*song) && !ContainsSong(picked, *song)) picked.push_back(song);
    }
    return picked;
}

SongList Offerable(bool open) {
    ConfigManager& configs = ConfigManager::Instance();
    SongList songs = configs.configSongData() ? configs.configSongData()->GetSongListFilter2("All") : SongList();
    std::ranges::copy(configs.listSongsofOtherCountry, std::back_inserter(songs));
    std::erase_if(songs, [open](const SongPtr& song) { return SongUtilities::IsSongUnlock(*song) != open; });
    return songs;
}

int CountLeft() {
    const SongList songs = Catalogue();
    return static_cast<int>(
        std::ranges::count_if(songs, [](const SongPtr& song) { return song && SongUtilities::CanBeGiven(*song); }));
}
bool IsAnyLeft() { return !Pick(Catalogue(), 1, &SongUtilities::CanBeGiven).empty(); }

SongList Givable(int limit) {
    ConfigManager& configs = ConfigManager::Instance();
    SongList songs;
    if (const auto& catalogue = configs.configSongData())
        songs = Pick(catalogue->GetSongListFilter2("All"), limit, &SongUtilities::CanBeGiven);
    const int more = limit - static_cast<int>(songs.size());
    std::ranges::copy(Pick(configs.listSongsofOtherCountry, more, &SongUtilities::CanBeGiven),
                      std::back_inserter(songs));
    return songs;
}

SongPtr NextChestSong() {
    const std::string country = GeoLocationManager::Instance().GetCountryCode();
    const SongList found = Pick(Catalogue(), 1, [&](const ConfigSongDataItem& song) {
        return !IsSongOfTheDay(song) && (song.country == "GL" || song.IsCountrySupport(country)) &&
               song.levelUnlock == static_cast<int>(UnlockKind::Video) && !SongUtilities::IsSongUnlock(song) &&
               !song.HasSubSongs();
    });
    return found.empty() ? nullptr : found.front();
}

SongList FreeCopies(int limit, bool withSongOfTheDay) {
    SongList songs = Pick(Catalogue(), limit, [&](const ConfigSongDataItem& song) {
        return song.UnlockWithVideo() && !SongUtilities::IsSongUnlock(song) && !SongUtilities::IsOwnedByPlayer(song) &&
               (withSongOfTheDay || !IsSongOfTheDay(song));
    });
    for (SongPtr& song : songs) {
        song = song->Clone();
        song->levelUnlock = 1;
        song->types_Str = "LEVEL";
        song->SetTypes_S(SongTypes::LEVEL);
    }
    return songs;
}

void Give(const ConfigSongDataItem& song, int unlockMethod, const std::string& unlockType) {
    PlayerDataService::Instance().GetPlayerData().SetUnlockMethod(&song, unlockMethod, unlockType);
    PlayerDataService::Instance().ForceSave(true);
}

void Play(const SongPtr& song, const std::string& from, const std::string& playType) {
    StartPlay(song, {.from = from,
                     .playType = playType,
                     .transition = PlayTransition::Cover,
                     .before = [] { MessageBus::Announce({MessageBusType::ReleaseGameplayCore, {}}); },
                     .after = [song] { AnalyticsHelper::LogSongClick(*song, "normal"); }});
}

}  // namespace game::RewardSongs
