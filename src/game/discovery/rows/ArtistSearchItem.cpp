#include "game/discovery/rows/ArtistSearchItem.h"

#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

void ArtistSearchItem::Show() {
    Owner().name = data_->name;
    _singerName->text = ArtistNamed(data_->name);
    if (data_->square_cover.empty() && ZrmHelper::Instance().UseKwd) _webImage->ShowFetched(data_->id);
    else _webImage->Show(data_->square_cover);
}

void ArtistSearchItem::OnArtistClicked() {
    AnalyticsHelper::LogNormalAnalytic("discover_artist_click", "artistid", data_->id);
    ReportClick();
}

}  // namespace game
