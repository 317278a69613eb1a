#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/discovery/rows/FY_AlbumScrollview.h"
#include "game/discovery/search/SongSearch.h"
#include "game/kit/container/Injected.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

class DiscoveryItemData;
class ScrollerController;

// The live results: song cards, and below them a row of albums and one of artists. Both parts scroll, and share the
// height.
class SearchingScrollView : public engine::Component, public Injected<SearchingScrollView> {
public:
    engine::Ref<ScrollerController> _scrollerController;
    engine::Ref<engine::ScrollView> _searchingScrollRect;  // scrolls the rows below the songs
    engine::Ref<FY_AlbumScrollview> _albumRow;
    engine::Ref<ArtistSearchScrollview> _artistRow;
    engine::Ref<engine::Entity> _searchDataEmpty, _searchingSign;
    float _minSongHeight = 200;

    BaseSearchItem<ConfigSongPackItem>::OnClick handleSelectAlbumItem;
    BaseSearchItem<ConfigArtistDiscoveryItem>::OnClick handleSelectArtistItem;

    void Construct(DiscoveryItemData& discoveryItemData) { data_ = &discoveryItemData; }
    void SetData(SearchResults results, bool isMoreAwaited);
    DESCRIBED(SearchingScrollView, _scrollerController, _searchingScrollRect, _albumRow, _artistRow, _searchDataEmpty,
              _searchingSign, _minSongHeight)

private:
    void ShareHeight(bool hasSongs);
    DiscoveryItemData* data_ = nullptr;
};

}  // namespace game
