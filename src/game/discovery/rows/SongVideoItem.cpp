#include "game/discovery/rows/SongVideoItem.h"

#include "engine/draw/Texture.h"
#include "engine/ui/RawImage.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

std::string SongVideoItem::VideoPathOf(const ConfigSongDataItem& song) {
    const auto& table = ConfigManager::Instance().configSongData();
    return table ? table->GetLocalVideoSongPath(song.IdToString()) : "";
}

std::string SongVideoItem::GetVideoPath() const { return data_ ? VideoPathOf(*data_) : ""; }

void SongVideoItem::OnEnabled() {
    DiscoverySongCard::OnEnabled();
    RestartLoadingCheck();
}

void SongVideoItem::Show() {
    DiscoverySongCard::Show();
    PauseVideo(nullptr);
    RestartLoadingCheck();
}

void SongVideoItem::RestartLoadingCheck() {
    loading_.End();
    if (Active() && data_) loading_ = Start(WaitForFile());
}

Routine SongVideoItem::WaitForFile() {
    ShowLoadingPanel(true);
    while (GetVideoPath().empty()) {
        if (_loadingPanel && ConfigSongData::IsVideoGivenUp(data_->IdToString())) _loadingPanel->SetActive(false);
        co_await Seconds(kFilePoll);
    }
    ShowLoadingPanel(false);
    if (refreshImageCb) refreshImageCb(*this);
}

void SongVideoItem::ShowLoadingPanel(bool isShow) {
    if (_loadingPanel) _loadingPanel->SetActive(isShow);
    if (_iconPlay) _iconPlay->SetActive(!isShow);
}

void SongVideoItem::ShowPicture(Ref<Texture> picture, bool isPlaying) {
    videoShowImg->texture = picture;
    videoShowImg->Owner().SetActive(static_cast<bool>(picture));
    if (_effectHighlight) _effectHighlight->SetActive(isPlaying);
    if (_playButtonState) _playButtonState->SetState(isPlaying ? 0 : 1);
}

void SongVideoItem::OnClickPlayPreview() {
    if (onPlayPreviewCb) onPlayPreviewCb(*this);
}

void SongVideoItem::OnSongClicked() {
    AnalyticsHelper::LogEventWithAccummulatedUpdate("dis_newvideo_view",
                                                    {{"song_id", data_->IdToString()}, {"song_name", data_->songName}});
    ReportClick();
}

}  // namespace game
