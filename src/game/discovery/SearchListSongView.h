#pragma once
#include "engine/scene/Component.h"
#include "game/discovery/SongListDiscovery.h"
#include "game/kit/container/Injected.h"

namespace game {

class DiscoveryItemData;
class SignalBus;
struct ConfigArtistDiscoveryItem;
struct ConfigSongPackItem;
struct DiscoveryCategory;
struct GenreDataModel;

// Shows the songs of an album, artist or genre on a page, for the discovery tab and for search.
class SearchListSongView : public engine::Component, public Injected<SearchListSongView> {
public:
    engine::Ref<SongListDiscovery> _songList;
    bool _ignoreCombineDifficultyState = false;  // otherwise the tab's difficulty filters the songs
    engine::Delegate<void()> hideView;

    void Construct(DiscoveryItemData* discoveryItemData, SignalBus* signalBus);
    void ShowAlbum(ConfigSongPackItem& album, const DiscoveryCategory& model, bool skipAnim);
    void ShowArtist(const ConfigArtistDiscoveryItem& artist, const DiscoveryCategory& model, bool skipAnim);
    void ShowGenre(const GenreDataModel& genre, const DiscoveryCategory& model, bool skipAnim);
    void ShowSongList(SongPage page, bool skipAnim, bool previewsFirst);
    void HideSongList();

    DESCRIBED(SearchListSongView, _songList, _ignoreCombineDifficultyState, HideSongList)

private:
    DiscoveryItemData* discoveryItemData_ = nullptr;
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
