#include "game/discovery/older/DiscoveryTiles.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/AbTestNextEvolution.h"
#include "game/discovery/older/LayoutDiscovery.h"
#include "game/home/list/UGUI_Home.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/player/records/SyncLocalData.h"
#include "game/sdk/playback/ZrmAnalyticsHelper.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/stars/StarGroupUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/genres/GenreController.h"
#include "game/songs/play/PlayRoad.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/text/MoveTextBox.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

// ---------------------------------------------------------------- impressions

bool Impression::IsVisible() const {
    const SV_Root* views = SV_Root::Known();
    if (views && (hiddenByPopups ? views->currentPopupView : views->currentScreenView)) return false;
    if (!hiddenByPopups && GlobalService::Instance().isInRewardScreen) return false;
    const Canvas* canvas = Owner().GetAbove<Canvas>();
    if (!canvas) return false;
    const Rect screen = RectBox::Need(canvas->Owner()).WorldArea();
    const Rect band{screen.x, screen.y + screen.height * 0.1f, screen.width, screen.height * 0.8f};
    return band.Contains(Vec2(RectBox::Need(Owner()).WorldCenter()));
}

void Impression::OnFixedStep() {
    constexpr float kSeconds = 2;
    const float before = std::exchange(visibleFor_, IsVisible() ? visibleFor_ + TheClock().fixedStep : 0);
    if (before < kSeconds && visibleFor_ >= kSeconds) seen();
}

// ---------------------------------------------------------------- songs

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
    authorName->SetText(data_->singerName);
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

SongDiscoveryItem::Access SongShardDiscoverItem::AccessToSong() const {
    return PlayerDataService::Instance().IsSongPurchased(data_->IdToString()) ? Access::Open : Access::Locked;
}

void SongShardDiscoverItem::OnSongClicked() { Start(data_, PlayTransition::Smooth); }

void SongShardDiscovery::Refresh() {
    FY_SongScrollView::Refresh();
    const AbTestNextEvolution test = AbTestNextEvolution::Current();
    const int notes = PlayerDataService::Instance().GetPlayerData().SyncLocalData().CurrentSongShard;
    SongShardUI->SetActive(test.isUsingSongShard);
    sldCurrentShard->Set(static_cast<float>(notes) / static_cast<float>(std::max(1, test.unlockShard)));
    txtShardProgress->text = Format("{0}/{1}", notes, test.unlockShard);
}

void SongShardDiscovery::OnClickInfo() {
    if (auto* layout = Owner().GetAbove<LayoutDiscovery>())
        layout->ShowMusicNoteInfo(AbTestNextEvolution::Current().unlockShard);
}

// ---------------------------------------------------------------- albums, genres, difficulties

void AlbumDiscoveryItem::Show() {
    Owner().name = data_->albumName;
    webImage->Show(data_->coverimage);
    songName->SetText(data_->albumName);
    authorName->SetText(data_->description);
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

void DifficultyItem::Show() {
    Owner().name = GetTitleFromState(*data_);
    difficultyText->text = DifficultyTag::NameOf(Owner().name);
    state->SetStateWithoutTransition(static_cast<int>(*data_));
}

}  // namespace game
