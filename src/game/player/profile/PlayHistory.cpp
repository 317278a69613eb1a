// What the profile remembers of the songs that were played, and what follows from it.
#include "engine/base/math/Numbers.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/Stars.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/tutorial/SkipTutorial.h"

namespace game {
namespace {

const TutorialFlowConfig& Flow() {
    static const TutorialFlowConfig none{.genreSelect = false, .freeRecmd = false};
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    return flow ? *flow : none;
}

// The values of IS_NEW_USER. The second start makes one of a newcomer, and says nothing of the first songs where these
// shape the song list. Who has been through them stays through, whatever remote configuration makes of them later.
constexpr int kSecondStart = 1, kThroughFirstSongs = 2;

template <class K>
std::vector<std::pair<K, int>> MostFirst(const engine::OrderedMap<K, int>& counts) {
    std::vector<std::pair<K, int>> sorted(counts.begin(), counts.end());
    std::ranges::stable_sort(sorted, std::greater(), &std::pair<K, int>::second);
    return sorted;
}

void MoveToEnd(SongList& songs, const SongPtr& song) {
    if (RemoveSong(songs, *song)) songs.push_back(song);
}

// Moves what was played to the end, the latest last.
void MovePlayedToEnd(SongList& songs, const SongTables::Table& table, const std::vector<SongHistoryData>& history) {
    for (auto played = history.rbegin(); table && played != history.rend(); ++played) {
        if (played->songID == 0) continue;
        if (const SongPtr song = table->GetSongDataItemById(played->songID)) MoveToEnd(songs, song);
    }
}

}  // namespace

void PlayerDataService::AddSongPlayed(int songId, const std::string& contentId) {
    GetPlayerData().NeedSaveOnly();  // also when the play is never ended
    std::vector<SongHistoryData>& history = GetPlayerData().listSongPlayed;
    const engine::TimeSpan sinceUnixStart =
        GlobalService::Instance().GetCurrentServerTimeWithTimeZone() - engine::DateTime::FromUnix(0);
    const std::int64_t now = sinceUnixStart.ticks / engine::TimeSpan::kSecond;
    for (SongHistoryData& one : history) one.lastTimePlayed = std::min(one.lastTimePlayed, now - 1);  // see KeptDate.h
    const auto known = std::ranges::find_if(history, [&](auto& one) { return one.IsOf(songId, contentId); });
    if (known != history.end()) {
        known->lastTimePlayed = now;
        return;
    }
    if (std::ssize(history) > GameConst::LIMIT_LIST_SONG_PLAYED) {
        history.erase(std::ranges::min_element(history, {}, &SongHistoryData::lastTimePlayed));
    }
    history.push_back({songId, contentId, now});
}

void PlayerDataService::CaculateCategoryPosition(int, const SongPtr& song) {
    MoveToEnd(OnlinePos, song);
    MoveToEnd(PopularPos, song);
    PlayerDataModel& player = GetPlayerData();
    if (std::ranges::any_of(player.listSongPlayed, [&](auto& one) { return one.IsOf(song->id, song->zrmID); })) return;

    if (!song->artistId.empty())
        player.countArtist[song->artistId] = engine::SaturatingAdd(player.countArtist[song->artistId], 1);
    if (!song->genre.empty()) {
        const std::string genre = engine::ToLower(song->genre);
        const std::vector<GenreConfigInfo>& all = GenreController::SortedGenre();
        const auto its = std::ranges::find_if(all, [&](auto& one) { return genre.find(one.genre) != genre.npos; });
        if (its != all.end()) player.countGenre[its->genre] = engine::SaturatingAdd(player.countGenre[its->genre], 1);
    }
    const int album = song->packid >= 1 ? song->packid : song->fakePackid;
    if (album >= 1) player.countAlbums[album] = engine::SaturatingAdd(player.countAlbums[album], 1);
}

void PlayerDataService::BuildCacheCategoryPosition() {
    const ConfigManager& config = ConfigManager::Instance();
    const auto &songs = config.configSongData(), &online = config.configOnlineSong();
    const std::vector<SongHistoryData>& history = GetPlayerData().ListSongPlayed();
    PopularPos = songs ? songs->positions : SongList();
    OnlinePos = online ? online->records : SongList();
    MovePlayedToEnd(PopularPos, songs, history);
    MovePlayedToEnd(OnlinePos, online, history);
    TotalSongArtist.clear();
    if (!songs) return;
    for (const SongPtr& song : songs->records) {
        if (!song->artistId.empty()) TotalSongArtist[song->artistId].push_back(song);
    }
}

std::vector<std::pair<std::string, int>> PlayerDataService::GetSortedGenrePlayed() {
    return MostFirst(GetPlayerData().countGenre);
}
std::vector<std::pair<std::string, int>> PlayerDataService::GetSortedArtistPlayed() {
    return MostFirst(GetPlayerData().countArtist);
}
std::vector<std::pair<int, int>> PlayerDataService::GetSortedAlbumPlayed() {
    return MostFirst(GetPlayerData().countAlbums);
}

std::vector<SongIds> PlayerDataService::GetMostProgressSong() {
    std::vector<std::shared_ptr<PlayerSongModel>> records = GetPlayerData().PlayerSongs();
    std::erase_if(records, [](auto& record) { return record->star >= 2 * kStars; });
    std::ranges::stable_sort(records, std::greater(), [](auto& record) { return record->star; });
    std::vector<SongIds> ids;
    for (const auto& record : records) ids.emplace_back(record->id, record->zrmId);
    return ids;
}

void PlayerDataService::ArrangeSongBasedOnData() {
    PlayerDataModel& player = GetPlayerData();
    const auto& songs = ConfigManager::Instance().configSongData();
    const int wanted = Flow().freeRecmd ? 2 : 1;
    if (genreSelectRearrange || !songs || player.PlayerSongCount() < wanted) return;
    genreSelectRearrange = true;

    std::vector<std::string>& firstPlayed = player.SyncLocalData().songFirstPlayed;
    SongList first;
    std::erase(firstPlayed, "");  // songs without a content id would all pass for the first of them
    if (firstPlayed.size() > 1) {
        for (const std::string& contentId : firstPlayed) first.push_back(songs->GetSongDataItemById(0, contentId));
    } else {
        firstPlayed.clear();
        for (const auto& [id, record] : player.SongData()) {
            if (static_cast<int>(first.size()) == wanted) break;
            first.push_back(songs->GetSongDataItemById(id));
            if (first.back()) firstPlayed.push_back(first.back()->zrmID);
        }
    }
    SongList front;
    for (const SongPtr& song : first) {
        if (!song || !RemoveSong(songs->records, *song)) continue;  // unknown, or named twice
        song->levelUnlock = 1;
        song->types_Str = "LEVEL";
        song->SetTypes_S(SongTypes::LEVEL);
        front.push_back(song);
    }
    songs->records.insert(songs->records.begin(), front.begin(), front.end());
}

void PlayerDataService::AddSongRecommendPlayed(int songId) {
    std::vector<int>& played = GetPlayerData().DailyMix_ListSongPlayed();
    if (std::ranges::find(played, songId) == played.end()) played.push_back(songId);
}

bool PlayerDataService::IsTutorialDone() const {
    if (TheSkipTutorial().isSkipped) return true;
    const int least = Flow().NeedRearrange() ? kThroughFirstSongs : kSecondStart;
    return !forceTutorial && engine::ThePreferences().Int(GameConst::IS_NEW_USER, -1) >= least;
}
void PlayerDataService::SetTutorialDone(bool done) {
    if (done) engine::ThePreferences().SetInt(GameConst::IS_NEW_USER, kThroughFirstSongs);
}
void PlayerDataService::SetTutorialState(bool force) {
    GetPlayerData().tutorial2Step = force ? 0 : 2;
    forceTutorial = force;
    GlobalService::Instance().onBoardingStep = force;
}

}  // namespace game
