#include "game/discovery/search/SongSearch.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "engine/motion/Sequence.h"
#include "game/config/ConfigManager.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/sdk/GeoLocationManager.h"
#include "game/songs/SongTitle.h"
#include "game/songs/summary/ConfigSongDataSummary.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

using namespace engine;

namespace {

// Any one character, or none, may stand where the apostrophe belongs.
constexpr std::pair<std::u16string_view, std::u16string_view> kContractions[] = {
    {u"can", u"t"},  {u"couldn", u"t"}, {u"don", u"t"}, {u"you", u"re"}, {u"let", u"s"},
    {u"what", u"s"}, {u"that", u"s"},   {u"i", u"m"},   {u"it", u"s"},
};

// What "song_search" tells of; it outlives the panels.
struct LastSearch {
    SongList songs;
    ArtistList artists;
    std::string loggedKeyword;
};
PerRun<LastSearch> last;

bool IsWordAt(std::u16string_view text, std::size_t at) {
    if (at >= text.size()) return false;
    const char16_t c = text[at];
    const bool isPunctuation = (c >= 0x80 && c < 0xC0) || (c >= 0x2000 && c < 0x3040);
    return c < 0x80 ? std::isalnum(c) || c == '_' : !isPunctuation;
}

void Contract(std::u16string& text, std::u16string_view head, std::u16string_view tail) {
    for (std::size_t at = text.find(head); at != kNowhere; at = text.find(head, at + 1)) {
        if (at > 0 && IsWordAt(text, at - 1)) continue;
        const std::size_t after = at + head.size();
        for (const std::size_t gap : {1u, 0u}) {
            if (after + gap > text.size() || text.compare(after + gap, tail.size(), tail) != 0) continue;
            if (IsWordAt(text, after + gap + tail.size())) continue;
            text.replace(after, gap, u"'");
            break;
        }
    }
}

// Songs and composers are found by the name that is shown, and by that of the catalogue.
std::string BothNames(const std::string& name, const std::string& shown) {
    return shown == name ? name : shown + " " + name;
}

void AddSong(SuffixTrie<SongPtr>& trie, const SongPtr& song) {
    if (!song || !song->ParentSong.expired()) return;  // a harder version is chosen on its song's card
    trie.Add(song, BothNames(song->songName, TitleOf(*song)) + " " + BothNames(song->singerName, ArtistOf(*song)));
}

}  // namespace

// ---------------------------------------------------------------- the indexes

void SongListSearchCache::CheckInitSearchData(bool force) {
    if (force) catalogue_.reset();
    Built();
}

void SongListSearchCache::ResetState() {
    catalogue_.reset();
    zrm_.reset();
}

const SongListSearchCache::Tries& SongListSearchCache::Built() {
    if (catalogue_) return *catalogue_;
    Tries tries;
    const ConfigSongDataSummary& summary = ConfigManager::Instance().Summary();
    for (const auto& entry : summary.listSongDataSimple) {
        if (summary.isSongAvailable(entry.first)) AddSong(tries.songs, summary.GetSongDataItem(entry.first));
    }
    for (const ArtistPtr& artist : DiscoveryExtension::Artists())
        tries.artists.Add(artist, BothNames(artist->name, ArtistNamed(artist->name)));
    for (const AlbumPtr& album : DiscoveryExtension::Albums())
        tries.albums.Add(album, BothNames(album->albumName, TitleOf(*album)));
    for (const GenreDataModel& genre : DiscoveryExtension::Genres())
        tries.genres.Add(genre, DiscoveryExtension::GenreTitle(genre.name, genre.genre));
    return catalogue_.emplace(std::move(tries));
}

const SuffixTrie<SongPtr>& SongListSearchCache::SearchZrmByAll() {
    if (zrm_) return *zrm_;
    zrm_.emplace(1);
    for (const auto& entry : ZrmHelper::Instance().cacheSearchSong) AddSong(*zrm_, entry.second);
    return *zrm_;
}

// ---------------------------------------------------------------- the query

std::string SongSearch::SuggestByWord(std::string_view text) {
    std::u16string units = ToUtf16(ToLower(text));
    for (const auto& [head, tail] : kContractions) Contract(units, head, tail);
    return FromUtf16(units);
}

std::vector<std::string> SongSearch::WordsOf(std::string_view text) {
    std::vector<std::string> words =
        Split(SuggestByWord(WithoutAccents(Replace(text, "_", " "))), " ", EmptyParts::Drop);
    std::erase_if(words, [](const std::string& word) { return Trim(word).empty(); });
    if (!words.empty()) words.insert(words.begin(), "_" + words.front());
    return words;
}

SearchResults SongSearch::Search(const std::string& text, Panel panel) {
    debouncer_.Debounce([text] { AnalyticsHelper::LogSearchEvent({{"text", text}}); }, 1000);
    const bool wasCleared = TrackDeletions(text);
    const std::vector<std::string> words = WordsOf(text);
    const auto deadEnd = panel == Panel::Current ? SuffixIndex::DeadEnd::Restart : SuffixIndex::DeadEnd::Stop;
    const bool online = DeviceUtils::HasInternet();
    SongListSearchCache& cache = SongListSearchCache::Instance();

    SearchResults results;
    if (online || panel == Panel::Older) {
        results.songs = cache.SearchSongByAll().Retrieve(words, deadEnd);
        const std::string country = ToUpper(GeoLocationManager::Instance().GetCountryCode());
        std::ranges::stable_partition(results.songs, [&](const SongPtr& song) { return song->country == country; });
        if (panel == Panel::Current) {
            results.artists = cache.SearchArtistByAll().Retrieve(words, deadEnd);
            results.albums = cache.SearchAlbumByAll().Retrieve(words, deadEnd);
            results.genres = cache.SearchGenreByAll().Retrieve(words, deadEnd);
        }
        last->songs = results.songs;
        last->artists = results.artists;
    }
    if (online) cache.ClearDataSearchZrm();
    else std::ranges::copy(cache.SearchZrmByAll().Retrieve(words, deadEnd), std::back_inserter(results.songs));
    if (wasCleared) LogSongSearch(Finish::clear_search_bar);
    return results;
}

SongList SongSearch::FoundBefore(const std::string& text) {
    return SongListSearchCache::Instance().SearchZrmByAll().Retrieve(WordsOf(text), SuffixIndex::DeadEnd::Restart);
}

// ---------------------------------------------------------------- analytics

void Debouncer::Debounce(Delegate<void()> action, double milliseconds) {
    timer_.Kill();
    timer_ = After(milliseconds / 1000, std::move(action)).SetUnscaled();
}

// Deleting a second character counts as giving the search up.
bool SongSearch::TrackDeletions(const std::string& text) {
    const std::size_t now = TextLength(text),
                      before = TextLength(std::exchange(ConfigManager::Instance().CurrentSearchTxt, text));
    if (now > before) charRemovedCount_ = 0;
    if (now >= before || charRemovedCount_ > 1) return false;
    charRemovedCount_ += before - now;
    return charRemovedCount_ > 1;
}

void SongSearch::LogSongSearch(Finish how) {
    const std::string& keyword = ConfigManager::Instance().CurrentSearchTxt;
    if (Trim(keyword).empty() || std::exchange(last->loggedKeyword, keyword) == keyword) return;
    AnalyticsParameters names, ids;
    const auto add = [&](const std::string& id, const std::string& name) {
        if (ids.size() == 5) return;
        const std::string place = std::to_string(ids.size() + 1);
        ids.Add("result_id_pos_" + place, id);
        names.Add("result_name_pos_" + place, name);
    };
    for (const ArtistPtr& artist : last->artists) add("artist:" + artist->id, artist->name);
    for (const SongPtr& song : FirstOf(last->songs, 5)) add("song:" + song->IdToString(), song->songName);
    AnalyticsHelper::LogSongSearch(keyword, how, static_cast<int>(last->artists.size() + last->songs.size()), names,
                                   ids);
}

void SongSearch::End(Finish how) {
    LogSongSearch(how);
    Forget();
    ConfigManager::Instance().CurrentSearchTxt.clear();
    ConfigManager::Instance().CurrentSearchIndex = 0;
}

void SongSearch::Forget() {
    last->loggedKeyword.clear();
    charRemovedCount_ = 0;
}

}  // namespace game
