#include "game/discovery/older/AlbumDiscoveryItem.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"
#include "game/player/GlobalService.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

void AlbumDiscoveryItem::Show() {
    Owner().name = data_->albumName;
    webImage->Show(data_->coverimage);
    songName->SetText(TitleOf(*data_));
    authorName->SetText(DescriptionOf(*data_));
}

void AlbumDiscoveryItem::OnAlbumClicked() {
    Log("album_click", true);
    ReportClick();
}

void AlbumDiscoveryItem::LogImpression() const {
    if (data_) Log("album_impression", false);
}

void AlbumDiscoveryItem::Log(const std::string& event, bool withParty) const {
    constexpr int kFirstPartyAlbum = 200000;
    AnalyticsParameters parameters{
        {"type", data_->id < kFirstPartyAlbum ? "manual" : "party"},
        {"location", GlobalService::Instance().discoverySeeAllClicked ? "see_all" : "discover"},
        {"album_id", std::to_string(data_->id)}};
    if (withParty) parameters.Add("party_id", data_->party_id);
    AnalyticsHelper::LogEventWithAccummulatedUpdate(event, std::move(parameters));
}

}  // namespace game
