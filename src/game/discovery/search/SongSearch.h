#pragma once
#include "engine/motion/Tween.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/search/SuffixTrie.h"
#include "game/kit/singletons/SingletonOf.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

// The indexes behind search, built at the first keystroke after a reset.
class SongListSearchCache : public SingletonOf<SongListSearchCache> {
public:
    void CheckInitSearchData(bool force = false);
    void ClearDataSearchZrm() { zrm_.reset(); }
    void ResetState();
    bool IsInit() const { return catalogue_.has_value(); }

    const SuffixTrie<SongPtr>& SearchSongByAll() { return Built().songs; }
    const SuffixTrie<ArtistPtr>& SearchArtistByAll() { return Built().artists; }
    const SuffixTrie<AlbumPtr>& SearchAlbumByAll() { return Built().albums; }
    const SuffixTrie<GenreDataModel>& SearchGenreByAll() { return Built().genres; }
    const SuffixTrie<SongPtr>& SearchZrmByAll();  // what the content service has answered before

private:
    struct Tries {
        SuffixTrie<SongPtr> songs{1};
        SuffixTrie<ArtistPtr> artists{2};
        SuffixTrie<AlbumPtr> albums{2};
        SuffixTrie<GenreDataModel> genres{2};
    };
    const Tries& Built();

    std::optional<Tries> catalogue_;
    std::optional<SuffixTrie<SongPtr>> zrm_;
};

// Runs the last action it was given once it has been left alone for a while.
class Debouncer {
public:
    ~Debouncer() { timer_.Kill(); }
    void Debounce(engine::Delegate<void()> action, double milliseconds);

private:
    engine::Tween timer_;
};

struct SearchResults {
    SongList songs;  // those of the player's country first
    ArtistList artists;
    AlbumList albums;
    std::vector<GenreDataModel> genres;
};

// What both search panels do with the text in their field: look it up, and tell analytics.
class SongSearch {
public:
    using Finish = AnalyticsHelper::SearchFinishAction;
    enum class Panel : bool { Current, Older };

    // The current panel finds all kinds, and offline only what the content service has left on the device. The older
    // one finds only songs, and offline adds those.
    SearchResults Search(const std::string& text, Panel panel);
    static SongList FoundBefore(const std::string& text);  // what the content service has left on the device
    void End(Finish how);                                  // tells of the search, and forgets it
    void Forget();

    static std::string SuggestByWord(std::string_view text);         // in lower case, "dont" as "don't"
    static std::vector<std::string> WordsOf(std::string_view text);  // "Blue sky": _blue, blue, sky
    static void LogSongSearch(Finish how);                           // once for each keyword in a row

private:
    bool TrackDeletions(const std::string& text);

    Debouncer debouncer_;
    std::size_t charRemovedCount_ = 0;
};

}  // namespace game
