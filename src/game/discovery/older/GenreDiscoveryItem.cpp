#include "game/discovery/older/GenreDiscoveryItem.h"

#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongCover.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/genres/GenreController.h"

namespace game {

void GenreDiscoveryItem::Show() {
    Owner().name = data_->genre;
    genreName->text = DiscoveryExtension::GenreTitle(data_->name, data_->genre);
    const GenreConfigInfo* info = GenreController::GetGenreConfigInfo(data_->genre);
    const SongList songs = DiscoveryExtension::GetSongsByGenre(data_->genre);
    if (info && !info->iconrectPath.empty()) image->Show(info->iconrectPath);
    else image->Show(songs.empty() ? nullptr : songs.front());
}

void GenreDiscoveryItem::OnGenreClicked() {
    AnalyticsHelper::LogNormalAnalytic("discover_genre_click", "genreid", data_->genre);
    ReportClick();
}

}  // namespace game
