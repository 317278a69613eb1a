#include "game/discovery/rows/SongVideoScrollview.h"

#include "engine/draw/Texture.h"
#include "engine/ui/list/ListCell.h"
#include "engine/ui/list/VirtualList.h"
#include "engine/video/VideoPlayer.h"
#include "game/assets/files/FileUtilities.h"
#include "game/audio/MusicSetting.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/discovery/rows/SongVideoItem.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/songs/files/Downloader.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

constexpr int MAX_FRAME_WAIT = 60;

// Opens a song's video at the place where it was last paused. The player is not prepared if that fails.
Routine OpenAtLastPlace(Ref<VideoPlayer> player, SongPtr song) {
    bool failed = false;
    const Delegate<void(std::string)> onFailed = [&failed](const std::string&) { failed = true; };
    const auto listening = std::shared_ptr<void>(nullptr, [player, onFailed](void*) {
        if (player) player->failed -= onFailed;
    });
    player->failed += onFailed;
    player->Open(SongVideoItem::VideoPathOf(*song));
    co_await Until([&] { return failed || player->IsPrepared(); });
    if (failed || song->currentVideoPlayTime <= 0) co_return;
    player->Seek(song->currentVideoPlayTime);
    for (int frame = 0; frame < MAX_FRAME_WAIT && !failed && player->Time() <= 0; ++frame) co_await NextFrame();
}

// The file's name comes from the configuration's entry, which refuses one that would lead out of the video folder.
void FetchAgain(const std::string& songId) {
    const auto& flag = Singleton::FeatureConfig().VideoSongPromotion;
    const auto& entries = flag.Config().VideoSongPromotionDatas;
    const auto entry = std::ranges::find(entries, songId, &VideoSongPromoteData::SongId);
    if (entry == entries.end()) return;
    const std::string file = entry->GetLocalVideoFileName();
    FileUtilities::DeleteFile(file);
    LogV2::Log("[SongVideoScrollview] Deleted corrupted video file: " + file);
    if (!ConfigSongData::NoteDamagedVideo(entry->VideoUrl) || !flag.IsEnabled()) return;
    LogV2::Log("[SongVideoScrollview] Auto-downloading video for song " + songId + "...");
    Downloader::Instance().DownloadFile(
        entry->VideoUrl, file,
        {.onComplete = [songId] { LogV2::Log("[SongVideoScrollview] Successfully downloaded video " + songId + "!"); },
         .onError =
             [songId](const std::string& error) {
                 LogV2::LogError("[SongVideoScrollview] Download error for " + songId + ": " + error);
             }});
}

}  // namespace

void SongVideoScrollview::OnCreated() {
    BaseSearchScrollview::OnCreated();
    _videoPlayer->failed += {*this, [this](const std::string& why) { OnVideoError(song_, why); }};
    _previewVideoPlayer->failed += {*this, [this](const std::string& why) { OnVideoError(stillSong_, why); }};
    messages_.Add(MessageBusType::OnPlayPreview, {this, &SongVideoScrollview::OnPlayPreview});
}

void SongVideoScrollview::OnEnabled() {
    autoPlay_ = Start(AutoPlay());
    Start(FetchMissedVideos());
}

void SongVideoScrollview::OnDisabled() {
    if (playing_) resumed_ = song_;
    Pause();
    beforeLarge_ = nullptr;
}

void SongVideoScrollview::OnDestroyed() {
    for (const auto& entry : thumbnailCache_) {
        if (entry.second) entry.second->Destroy();
    }
}

void SongVideoScrollview::InitData(DiscoveryCategory model, SongList songs, Item::OnClick onClickItem) {
    if (songs == data_) return;  // it plays on
    Pause();
    BaseSearchScrollviewData::InitData(std::move(model), std::move(songs), std::move(onClickItem));
    for (const Ref<Entity>& button : _pagingButtons) button->SetActive(data_.size() > 3);
    autoPlay_.End();
    if (Active()) autoPlay_ = Start(AutoPlay());
}

ListCell* SongVideoScrollview::OnGetItemByIndex(VirtualList& list, int index) {
    ListCell* cell = BaseSearchScrollviewData::OnGetItemByIndex(list, index);
    SongVideoItem& item = *cell->Owner().Get<SongVideoItem>();
    if (playing_ == &item) Pause();  // it has scrolled away, and shows another song now
    item.refreshImageCb = {this, &SongVideoScrollview::RefreshThumbnail};
    item.onPlayPreviewCb = {this, &SongVideoScrollview::RequestPlayVideo};
    item.RestartLoadingCheck();
    return cell;
}

std::vector<SongVideoItem*> SongVideoScrollview::ShownItems() const {
    std::vector<SongVideoItem*> items;
    for (const ListCell* cell : loopList->Shown()) items.push_back(cell->Owner().Get<SongVideoItem>());
    return items;
}

SongVideoItem* SongVideoScrollview::FirstToPlay() const {
    const auto items = ShownItems();
    const auto resumed = std::ranges::find(items, resumed_, &SongVideoItem::Data);
    if (resumed != items.end()) return *resumed;
    return items.empty() ? nullptr : items.front();
}

// They are fetched with every list of songs, which a start in a tunnel has from the phone.
Routine SongVideoScrollview::FetchMissedVideos() {
    co_await Until(&DeviceUtils::HasInternet);
    if (const auto& songs = ConfigManager::Instance().configSongData()) songs->DownloadVideoSongData({});
}

Routine SongVideoScrollview::AutoPlay() {
    co_await NextFrame();
    while (!FirstToPlay() || FirstToPlay()->GetVideoPath().empty()) co_await Seconds(SongVideoItem::kFilePoll);
    play_.End();
    play_ = Start(Play(FirstToPlay(), Wish::Row));
    resumed_ = nullptr;
}

void SongVideoScrollview::RequestPlayVideo(SongVideoItem& item) { Toggle(item, Wish::Player); }
void SongVideoScrollview::Toggle(SongVideoItem& item, Wish wish) {
    const bool pauses = playing_ == &item;
    if (pauses) StopOwnPreview();
    Pause();
    if (!pauses && Active()) play_ = Start(Play(item, wish));
}

Routine SongVideoScrollview::Play(Ref<SongVideoItem> item, Wish wish) {
    if (item->GetVideoPath().empty()) co_return;
    const SongPtr song = song_ = item->Data();
    playing_ = item;
    PlaySongPreviewManager& previews = PlaySongPreviewManager::Instance();
    const Delegate<bool()> canStop{*this, [this, song] { return Active() && playing_ && song_ == song; }};
    if (wish == Wish::Row) previews.PlayUnasked(song, canStop);
    else if (previews.IsSongPlaying(song->id, song->zrmID)) previews.EndWith(canStop);
    else previews.PlayPreview(song, canStop);
    co_await OpenAtLastPlace(_videoPlayer, song);
    if (!_videoPlayer->IsPrepared() || !item) co_return;
    _videoPlayer->Play();
    item->PlayVideo(_videoPlayer->Picture());
}

// Whatever was asked for before is dropped: only the newest request plays.
void SongVideoScrollview::Pause() {
    autoPlay_.End();
    play_.End();
    if (song_ && _videoPlayer && _videoPlayer->IsPlaying()) {
        song_->currentVideoPlayTime = _videoPlayer->Time();
        KeepStill(*song_, *_videoPlayer);
    }
    if (playing_ && playing_->Data()) playing_->PauseVideo(thumbnailCache_[playing_->Data()->id]);
    playing_ = nullptr;
    if (_videoPlayer) _videoPlayer->Close();
    ShowStills();
}

// Who pauses it has silence. When the row goes, the menu's music comes back.
void SongVideoScrollview::StopOwnPreview() const {
    if (playing_) PlaySongPreviewManager::Instance().StopPreviewById(song_->id, song_->zrmID);
}

void SongVideoScrollview::OnPlayPreview(const Message&) {
    if (playing_ && !PlaySongPreviewManager::Instance().IsSongPlaying(song_->id, song_->zrmID)) Pause();
}

void SongVideoScrollview::LendTo(SongVideoItem& largeItem) {
    beforeLarge_ = playing_;
    largeItem.tempPos = static_cast<int>(std::ranges::find(data_, largeItem.Data()) - data_.begin()) + 1;
    RequestPlayVideo(largeItem);
}

void SongVideoScrollview::SetItemClickedData() {
    if (!WantsMusic()) StopOwnPreview();  // only the large card was to be heard
    if (beforeLarge_) Toggle(*std::exchange(beforeLarge_, nullptr), Wish::Row);
    else Pause();
}

void SongVideoScrollview::RefreshThumbnail(SongVideoItem& item) {
    if (thumbnailCache_[item.Data()->id]) return ShowStills();
    if (!ContainsSong(wantedStills_, *item.Data())) wantedStills_.push_back(item.Data());
    if (Active() && thumbnails_.Done()) thumbnails_ = Start(MakeThumbnails());
}

Routine SongVideoScrollview::MakeThumbnails() {
    while (!wantedStills_.empty()) {
        stillSong_ = wantedStills_.front();
        if (!SongVideoItem::VideoPathOf(*stillSong_).empty()) co_await OpenAtLastPlace(_previewVideoPlayer, stillSong_);
        if (!thumbnailCache_[stillSong_->id]) KeepStill(*stillSong_, *_previewVideoPlayer);
        _previewVideoPlayer->Close();
        RemoveSong(wantedStills_, *stillSong_);
        ShowStills();
    }
}

void SongVideoScrollview::KeepStill(const ConfigSongDataItem& song, const VideoPlayer& player) {
    if (!player.IsPrepared()) return;
    Ref<Texture>& still = thumbnailCache_[song.id];
    if (still) still->Write(player.Picture()->Read());
    else still = Texture::Make(player.Picture()->Read(), "VideoThumbnail");
}

void SongVideoScrollview::ShowStills() {
    if (!Active()) return;
    for (SongVideoItem* item : ShownItems()) {
        if (playing_ != item && item->Data()) item->PauseVideo(thumbnailCache_[item->Data()->id]);
    }
}

void SongVideoScrollview::OnVideoError(const SongPtr& song, const std::string& message) try {
    const std::string path = SongVideoItem::VideoPathOf(*song);
    if (path.empty()) return;  // the other player has met the same damage
    LogV2::LogError("[SongVideoScrollview] VideoPlayer Error: " + message + " for url: " + path);
    FetchAgain(song->IdToString());
    if (playing_ && song == song_) std::exchange(playing_, nullptr)->PauseVideo(nullptr);
    Start([this]() -> Routine {
        co_await NextFrame();
        for (SongVideoItem* item : ShownItems()) item->RestartLoadingCheck();
    });
} catch (const std::exception& e) {
    LogV2::LogError(std::string("[SongVideoScrollview] Auto-recovery failed: ") + e.what());
}

}  // namespace game
