#include "game/discovery/older/SongDiscoveryItem.h"

#include "engine/base/DateTime.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/home/list/UGUI_Home.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/sdk/playback/ZrmAnalyticsHelper.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

void SongDiscoveryItem::OnCreated() {
    SongVideoUnlock::Instance().OnUnlocked += {*this, [this](const SongPtr&) { Redraw(); }};
    if (songOfTheDay_) songOfTheDay_->OnSetSOTD += {*this, [this](const SOTDModel&) { Redraw(); }};
}

void SongDiscoveryItem::Redraw() {
    if (data_) Show();
}

SongDiscoveryItem::Access SongDiscoveryItem::AccessToSong() const {
    if (PlayRoad::NeedsVideo(*data_)) return Access::Video;
    const bool isLocked = static_cast<UnlockKind>(data_->levelUnlock) == UnlockKind::RewardedVideo &&
                          !SongUtilities::IsSongUnlock(*data_);
    return isLocked ? Access::Locked : Access::Open;
}

void SongDiscoveryItem::Show() {
    Owner().name = data_->songName;
    songName->SetText(TitleOf(*data_));
    authorName->SetText(ArtistOf(*data_));
    webImage->Show(data_);
    stateSong->SetStateWithoutTransition(static_cast<int>(AccessToSong()));
    const auto record = PlayerDataService::Instance().GetSongData(data_.get());
    stateStar->Owner().SetActive(record && record->star > 0);
    if (record) stateStar->SetupStarIcons(record->star, record->crown);
    if (stateSotd) stateSotd->SetActive(GlobalService::Instance().IsSongOfTheDay(data_->zrmID, data_->id));
    if (newBadge) newBadge->SetActive(model_.Kind() == E_DISCOVERY::NEW_SONGS);
}

void SongDiscoveryItem::OnFrame() {
    if (!sotdTimer || !sotdTimer->Active()) return;
    const TimeSpan left = GlobalService::Instance().endOfSOTD() - TimeManager::Instance().GameTime();
    sotdTimer->text = std::max(left, TimeSpan()).ToText(R"(hh\:mm\:ss)");
}

void SongDiscoveryItem::OnSongClicked() {
    PlayerDataService::Instance().DiscoverySection = model_.name;
    if (AccessToSong() == Access::Video) {
        return SongVideoUnlock::Instance().Ask(
            {.song = data_, .placement = "search", .play = {this, &SongDiscoveryItem::PlaySong}});
    }
    AfterStoragePermission({*this, [this, song = data_] { PlaySong(song); }});
}

void SongDiscoveryItem::Start(const SongPtr& song, PlayTransition transition) const {
    const auto before = [song, model = model_, place = tempPos] {
        GlobalService& session = GlobalService::Instance();
        model.Enter();
        session.detailedSongLocation = session.GetDetailSongLoc(place, "");
        session.CurrentSongPlayType = "discovery";
        AnalyticsHelper::LogSongClick(*song, "normal");
        using enum SongTypes;
        if (const SongTypes type = song->Types_S();
            type == LEVEL || type == UNLOCK_BY_VIDEO || type == RUBY || type == COIN) {
            ZrmAnalyticsHelper::SongClick(song->songName, engine::KeyToText(type), UGUI_Home::selectedSongTab());
        }
    };
    StartPlay(song, {.from = "search", .transition = transition, .before = before});
}

void SongDiscoveryItem::LogImpression() {
    if (!data_) return;
    model_.Enter();
    AnalyticsHelper::LogSongImpression(*data_, GlobalService::Instance().GetDetailSongLoc(tempPos, ""), "normal");
}

}  // namespace game
