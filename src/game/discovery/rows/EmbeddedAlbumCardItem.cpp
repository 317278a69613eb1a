#include "game/discovery/rows/EmbeddedAlbumCardItem.h"

#include "engine/base/text/Format.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

void EmbeddedAlbumCardItem::Show() {
    const SongList& songs = DiscoveryExtension::GetSongsByAlbum(*data_);
    Owner().name = data_->albumName;
    _webImage->Show(data_->coverimage);
    if (_songName) _songName->SetText(TitleOf(*data_));
    if (_authorName) _authorName->SetText(Format(LocalizationData::Get("discovery.songs"), songs.size()));
    for (std::size_t i = 0; i < _embeddedSongs.size(); ++i) {
        _embeddedSongs[i]->Owner().SetActive(i < songs.size());
        if (i < songs.size()) _embeddedSongs[i]->Show(songs[i]);
    }
}

void EmbeddedAlbumCardItem::OnAlbumClicked() {
    const AlbumPtr album = data_;
    ConfigManager::Instance().cacheAlbumID = album->id;
    ReportClick();
    if (signalBus_) signalBus_->Fire(game::OnAlbumClicked{.IsBack = false});
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        "dis_album_view", {{"album_id", std::to_string(album->id)}, {"album_name", album->albumName}});
}

}  // namespace game
