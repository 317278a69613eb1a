#include "game/discovery/SearchListSongView.h"

#include "game/analytics/ScenePopupTracking.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/DiscoveryItemData.h"
#include "game/discovery/rows/EmbeddedAlbumCardItem.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace game {

void SearchListSongView::Construct(DiscoveryItemData* discoveryItemData, SignalBus* signalBus) {
    discoveryItemData_ = discoveryItemData;
    signalBus_ = signalBus;
}

void SearchListSongView::ShowAlbum(ConfigSongPackItem& album, const DiscoveryCategory& model, bool skipAnim) {
    ShowSongList(SongPage::Of(album, 0, model), skipAnim, true);
}

void SearchListSongView::ShowArtist(const ConfigArtistDiscoveryItem& artist, const DiscoveryCategory& model,
                                    bool skipAnim) {
    ShowSongList(SongPage::Of(artist, 0, model), skipAnim, true);
}

void SearchListSongView::ShowGenre(const GenreDataModel& genre, const DiscoveryCategory& model, bool skipAnim) {
    ShowSongList(SongPage::Of(genre, 0, model), skipAnim, false);
}

void SearchListSongView::ShowSongList(SongPage page, bool skipAnim, bool previewsFirst) {
    if (!_ignoreCombineDifficultyState && discoveryItemData_) {
        page.songs = DiscoveryExtension::WithDifficulty(std::move(page.songs), discoveryItemData_->difficulty);
    }
    const SongPtr first = previewsFirst && !page.songs.empty() ? page.songs.front() : nullptr;
    _songList->InitSongs(std::move(page));
    _songList->MoveIn(skipAnim);
    if (!first) return;
    _songList->ExpandFirstSong();
    PlaySongPreviewManager::Instance().PlayUnasked(first, _songList->_scroller->WhileOpen(first));
}

void SearchListSongView::HideSongList() {
    ScenePopupTracking::RemoveCurrentPopup("see_all");
    _songList->MoveOut();
    if (hideView) hideView();
    if (signalBus_) signalBus_->Fire(OnAlbumClicked{.IsBack = true});
}

}  // namespace game
