#include "game/discovery/search/SearchingScrollView.h"

#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/songlists/list/CellData.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

using namespace engine;

void SearchingScrollView::SetData(SearchResults results, bool isMoreAwaited) {
    std::erase_if(results.artists,
                  [](const ArtistPtr& artist) { return DiscoveryExtension::GetSongsByArtist(*artist).empty(); });
    const bool hasSongs = !results.songs.empty();
    const bool isEmpty = !hasSongs && results.albums.empty() && results.artists.empty();
    _searchDataEmpty->SetActive(isEmpty && !isMoreAwaited);
    _searchingSign->SetActive(isEmpty && isMoreAwaited);
    _albumRow->Owner().SetActive(!results.albums.empty());
    _artistRow->Owner().SetActive(!results.artists.empty());
    _albumRow->InitData(*data_->FindModel(E_DISCOVERY::ALBUM), std::move(results.albums), handleSelectAlbumItem);
    _artistRow->InitData(*data_->FindModel(E_DISCOVERY::ARTIST), std::move(results.artists), handleSelectArtistItem);
    if (hasSongs) _scrollerController->SetData(SongRowsOf(results.songs), false);
    else _scrollerController->Clear();
    ShareHeight(hasSongs);
}

// The songs get half of the height, or all that the rows leave, but no more than they need.
void SearchingScrollView::ShareHeight(bool hasSongs) {
    constexpr float kOpenCard = 72;  // room for one card to open
    RectBox& rows = *_searchingScrollRect->Content();
    LayoutNow(rows.Owner());
    const bool hasRows = _albumRow->Owner().OwnActive() || _artistRow->Owner().OwnActive();
    const float all = RectBox::Need(Owner()).Height();
    const float wanted =
        std::min(_scrollerController->List().Length() + kOpenCard, std::max(all / 2, all - rows.Height()));
    const float songs = !hasSongs ? 0 : hasRows ? std::max(_minSongHeight, wanted) : all;
    RectBox::Need(_scrollerController->Owner()).SetInsets(0, 0, 0, all - songs);
    RectBox::Need(_searchingScrollRect->Owner()).SetInsets(0, songs, 0, 0);
    _searchingScrollRect->ScrollTo(Vec2(0));
}

}  // namespace game
