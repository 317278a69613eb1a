// Asking the content service for songs, and for which of ours it still has.
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/content/ZrmSDK.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/rows/ContentSongs.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {
namespace {

using Ids = std::vector<std::string>;
using Text = const std::string&;

// The first name in this list, songParams, brings the entries in which GetRecommendSongsById looks
// for its ids.
constexpr const char* FIELD_EXTRA = "songParams,version,length";
constexpr const char* OTHER_GENRE = "other";
constexpr const char* CACHE_FILTERD = "cache_filtered_song";
constexpr const char* kPopularFirst = "song_popularity:DESC";
// Both the most songs wanted in one answer and the most ids put into one filter question. The two
// must match: if more ids were asked for than the answer may hold, songs left out of it would pass
// for withdrawn.
constexpr std::size_t LIMIT = 100;

ZrmSDK& Client() { return ZrmSDK::Instance(); }
bool IsInReach() { return ZrmSDK::IsInitialized() && DeviceUtils::HasInternet(); }

ZrmHelper::OnSearchError Logging(std::string prefix, ZrmHelper::OnSearchError callback) {
    return [=](Text error) {
        LogV2::LogWarning(prefix + error);
        if (callback) callback(error);
    };
}

// Without a genre each song keeps the service's. One that cannot be converted is skipped. A harder version, which the
// service lists as a song of its own, stands for its song, on whose card it is chosen.
SongList Converted(const SearchSongResponse& response, Text genre = {}) {
    SongList songs;
    for (const SongData& data : response.data) {
        try {
            SongPtr song = genre.empty() ? ConvertFromZrmData(data) : ConvertFromZrmDataForGenre(data, genre);
            if (SongPtr whole = song->ParentSong.lock()) song = std::move(whole);
            if (!ContainsSong(songs, *song)) songs.push_back(std::move(song));
        } catch (const std::exception& error) { LogV2::LogException(error); }
    }
    return songs;
}

// "rnb" is "RnB" to the service.
std::string ServiceGenre(Text genre) {
    if (genre.empty()) return genre;
    // Only the first letter is raised, so "pop" becomes "Pop"; two abbreviations are then mended,
    // as "edm" goes to "Edm" and on to "EDM".
    const std::string name = engine::ToUpper(engine::TextPart(genre, 0, 1)) + engine::TextPart(genre, 1);
    return engine::Replace(engine::Replace(name, "Rnb", "RnB"), "Edm", "EDM");
}

// Tells which of the ids the service no longer has; none when it does not say.
void AskWhichAreWithdrawn(Ids ids, const char* what, std::function<void(const Ids&)> done) {
    // A failure ends in an empty list, so a lost connection removes no songs, and the caller still
    // gets its call and can count it.
    const auto failed = Logging(std::string("filter ") + what + " error: ", [done](Text) { done({}); });
    const auto answered = [=](const SearchSongResponse& response) mutable {
        // An answer can arrive and still report a failure. Taken for a success, one without songs
        // would leave the whole list of ids standing as withdrawn.
        if (response.ResponseCode != static_cast<int>(ResultCode::Success)) return failed(response.ErrorMessage);
        // Starts from what was asked and strikes out what came back: a, b and c asked, a and c
        // answered, leaves b.
        for (const SongData& song : response.data) std::erase(ids, song.id);
        done(ids);
    };
    Client().SearchSong_ByIds(ids).Limit(LIMIT).OnSuccess(answered).OnError(failed).Run();
}

}  // namespace

// --- searches

void ZrmHelper::SearchSong(Text keyword, Text page, OnSearchError errorCallback,
                           OnSearchSuccessDelegate successCallback) {
    // Nothing is sent yet: the request waits here with its own copies of the keyword and the page,
    // and a later call overwrites it.
    currentSearch_ = [=, this] {
        const auto found = [=, this](const SearchSongResponse& response) {
            isSearching_ = false;
            successCallback(Converted(response), response.total, response.paging.cursors.after, keyword);
        };
        const auto failed = Logging("Varn Error search genre: ", [=, this](Text error) {
            isSearching_ = false;
            if (errorCallback) errorCallback(error);
        });
        Client()
            .SearchSong(keyword)
            .ExtraFields(FIELD_EXTRA)
            .PageToken(page)
            .OrderBy(kPopularFirst)
            .OnSuccess(found)
            .OnError(failed)
            .Run();
    };
    if (!std::exchange(hasSearchLoop_, true)) RunKeywordSearches();
}

engine::Task<> ZrmHelper::RunKeywordSearches() {
    while (currentSearch_ || isSearching_) {
        // Waiting first lets searches asked for one right after another shrink to the last before
        // one is sent.
        co_await engine::NextFrame();
        if (!currentSearch_ || isSearching_) continue;
        isSearching_ = true;
        // The slot is emptied before the call, so a search asked for during it is kept for the
        // next turn.
        std::exchange(currentSearch_, nullptr)();
    }
    hasSearchLoop_ = false;
}

void ZrmHelper::SearchByGenre(Text keyword, Text pageToken, OnSearchError errorCallback,
                              OnSearchSuccessDelegate successCallback) {
    if (keyword != OTHER_GENRE)
        return SearchGenres(Client().SearchSong_ByGenre(keyword), keyword, pageToken, errorCallback, successCallback);
    Ids offered;
    for (const GenreConfigInfo& info : GenreController::SortedGenre()) {
        if (info.genre != OTHER_GENRE) offered.push_back(info.genre);
    }
    SearchExcludeGenres(offered, pageToken, errorCallback, successCallback);
}

void ZrmHelper::SearchExcludeGenres(const Ids& excludedGenres, Text pageToken, OnSearchError errorCallback,
                                    OnSearchSuccessDelegate successCallback) {
    Ids conditions;
    // Joined by commas below, "pop" and "rnb" become "music_genres!=Pop,music_genres!=RnB".
    for (Text genre : excludedGenres) conditions.push_back("music_genres!=" + ServiceGenre(genre));
    SearchGenres(Client().SearchSong_ByWhere(engine::Join(conditions, ",")), OTHER_GENRE, pageToken, errorCallback,
                 successCallback);
}

void ZrmHelper::SearchGenres(ZrmSearchAction search, Text genre, Text pageToken, OnSearchError errorCallback,
                             OnSearchSuccessDelegate successCallback) {
    // Offline the page token is ignored: the cached songs come as one page, with their number as
    // the total and no token for more. Finding none is still a success.
    if (!DeviceUtils::HasInternet()) {
        const SongList songs = GetSongsForDiscovery(genre);
        return successCallback(songs, static_cast<int>(songs.size()), "", genre);
    }
    const auto found = [=, this](const SearchSongResponse& response) {
        // Songs found under "other" keep their own genre, yet are cached under "other", the name
        // by which they are looked up offline.
        const SongList songs = Converted(response, genre == OTHER_GENRE ? "" : genre);
        CheckSongSearchDiscovery(songs, genre);  // the cache answers when there is no network
        successCallback(songs, response.total, response.paging.cursors.after, genre);
    };
    search.ExtraFields(FIELD_EXTRA).PageToken(pageToken).OrderBy(kPopularFirst).OnSuccess(found);
    search.OnError(Logging("Varn Error search genre: ", errorCallback)).Run();
}

void ZrmHelper::GetSongsByIds(const Ids& ids, OnSearchError errorCallback, OnSearchSuccessDelegate successCallback,
                              int limit) {
    if (ids.empty()) return successCallback({}, 0, "", "");  // without ids the service would list all its songs
    const auto found = [=, this](const SearchSongResponse& response) {
        const SongList songs = Converted(response);
        CheckSongSearchForCache(songs);
        successCallback(songs, response.total, response.paging.next, "");
    };
    Client()
        .SearchSong_ByIds(ids)
        .Limit(limit)
        .ExtraFields(FIELD_EXTRA)
        .OnSuccess(found)
        .OnError(Logging("", errorCallback))
        .Run();
}

// Takes two questions: the first fetches the song for its list of ids, the second those songs.
// onFail must be set, as it is called without a test.
void ZrmHelper::GetRecommendSongsById(Text id, OnSearchError onFail, OnSearchSuccessDelegate onSuccess) {
    if (!IsInReach()) return onFail("no internet");
    const auto found = [=, this](const SingleSongResponse& song) {
        const auto listed =
            std::ranges::find_if(song.song_params, [](const auto& one) { return one && one->key == "reco_song_ids"; });
        // A song without the entry is a failure, but one whose entry is empty ends in
        // GetSongsByIds as a success without songs. A value of "7;;9;" asks for 7 and 9.
        if (listed == song.song_params.end()) return onFail("No song returned");
        GetSongsByIds(engine::Split((*listed)->value, ";", engine::EmptyParts::Drop), onFail, onSuccess, LIMIT);
    };
    Client().GetSong(id, onFail, found, FIELD_EXTRA);
}

// Asking by a list of one id sends the answer through Converted, so the id of a harder version
// gives its whole song. Both callbacks must be set.
void ZrmHelper::GetSong(Text id, OnSearchError onFail, std::function<void(const SongPtr&)> onSuccess) {
    if (!IsInReach()) return onFail("no internet");
    const auto found = [=](const SearchSongResponse& response) {
        const SongList songs = Converted(response);
        if (songs.empty()) onFail("no data");
        else onSuccess(songs.front());
    };
    Client().SearchSong_ByIds({id}).ExtraFields(FIELD_EXTRA).OnSuccess(found).OnError(onFail).Run();
}

// --- withdrawn songs

void ZrmHelper::FilterMainSongList() {
    std::set<std::string> known;
    std::vector<Ids> batches;
    const auto& table = ConfigManager::Instance().configSongData();
    for (const SongPtr& song : table ? table->records : SongList()) {
        // Songs with a blank id are not asked about, and an id shared by several songs is asked
        // about once. With 250 distinct ids the batches hold 100, 100 and 50.
        if (engine::Trim(song->zrmID).empty() || !known.insert(song->zrmID).second) continue;
        if (batches.empty() || batches.back().size() == LIMIT) batches.emplace_back();
        batches.back().push_back(song->zrmID);
    }
    if (batches.empty()) return FinishFilter({});

    struct Progress {
        std::size_t open;
        Ids withdrawn;
    };
    // Shared by the callbacks, which outlive this call. The full number of batches is set before
    // the first question goes out, so an early answer cannot look like the last one.
    const auto progress = std::make_shared<Progress>(Progress{batches.size(), {}});
    const int round = ++filterRound_;
    for (const Ids& batch : batches) {
        AskWhichAreWithdrawn(batch, "main list", [=, this](const Ids& withdrawn) {
            progress->withdrawn.insert(progress->withdrawn.end(), withdrawn.begin(), withdrawn.end());
            // The count goes down for failed batches too, so one failure does not hold up the
            // removal of what the others found.
            if (--progress->open == 0 && round == filterRound_) FinishFilter(progress->withdrawn);
        });
    }
}

void ZrmHelper::FinishFilter(const Ids& withdrawn) {
    // The first removal wins, be it this one or that of FilterWhenOffline, which sets the same
    // flag.
    if (std::exchange(FilterFinished, true)) return;
    ConfigManager& tables = ConfigManager::Instance();
    std::vector<int> removed;
    // The conditional yields a list of its own, so removing songs from the table does not disturb
    // the loop.
    for (const SongPtr& song : tables.configSongData() ? tables.configSongData()->GetAllSong() : SongList()) {
        if (std::ranges::count(withdrawn, song->zrmID) == 0) continue;
        tables.configSongData()->RemoveFromIndex(song.get());
        tables.Summary().RemoveSongFromMainList(song->id);
        if (song->id >= 1) removed.push_back(song->id);
    }
    // These are the table's ids, not the service's, because FilterWhenOffline looks the songs up
    // by them.
    engine::TheDataFolder().Write(CACHE_FILTERD, engine::WriteJson(removed));
}

void ZrmHelper::FilterWhenOffline() {
    FilterFinished = true;
    ConfigManager& tables = ConfigManager::Instance();
    std::vector<int> removed;
    // A missing file reads as an empty list, and one with errors removes nothing at all.
    if (!tables.configSongData() ||
        !engine::ReadJson(removed, engine::TheDataFolder().Read(CACHE_FILTERD).value_or("[]")).empty())
        return;
    for (const int id : removed) {
        const SongPtr song = tables.configSongData()->GetSongDataItemById(id);
        if (!song) continue;
        std::erase(tables.configSongData()->records, song);
        tables.Summary().RemoveSongFromMainList(id);
    }
}

void ZrmHelper::FallbackIfEncounterException() {
    // Raised first, so that answers still on their way belong to an older round and are dropped.
    ++filterRound_;
    FilterWhenOffline();
}

void ZrmHelper::FilterOfflineCache() {
    constexpr const char* kStart = "start_cache";
    const int start = engine::ThePreferences().Int(kStart), end = start + static_cast<int>(LIMIT);
    // With 250 songs the runs start at 0, 100, 200 and then 0 again. The next start is saved
    // before the answer comes, so a hundred whose question failed waits until its turn comes round
    // again.
    engine::ThePreferences().SetInt(kStart, end >= std::ssize(cacheSearchSong) ? 0 : end);
    Ids ids;
    for (int place = 0; const auto& [key, song] : cacheSearchSong) {
        if (place >= start && place < end) ids.push_back(song->zrmID);
        ++place;
    }
    if (ids.empty()) return;
    AskWhichAreWithdrawn(ids, "offline", [this](const Ids& withdrawn) {
        for (const auto& [key, song] : decltype(cacheSearchSong)(cacheSearchSong)) {
            if (std::ranges::count(withdrawn, song->zrmID) > 0) cacheSearchSong.Remove(key);
        }
    });
}

}  // namespace game
