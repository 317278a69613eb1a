#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/discovery/rows/SmallSongCard.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class ListCell;
class RawImage;
class Texture;
class VideoPlayer;
class VirtualList;
}  // namespace engine

namespace game {

class VisualState;
struct Message;

// A portrait card of a song with a video: its cover at first, then a still, or the video itself.
class SongVideoItem : public DiscoverySongCard {
public:
    engine::Ref<engine::RawImage> videoShowImg;  // lies over the cover
    engine::Ref<engine::Entity> _loadingPanel, _iconPlay, _effectHighlight;
    engine::Ref<VisualState> _playButtonState;              // playing, paused
    engine::Delegate<void(SongVideoItem&)> refreshImageCb;  // its file is there
    engine::Delegate<void(SongVideoItem&)> onPlayPreviewCb;

    std::string GetVideoPath() const;  // empty until the file is on the device
    void PlayVideo(engine::Ref<engine::Texture> video) { ShowPicture(video, true); }
    void PauseVideo(engine::Ref<engine::Texture> still) { ShowPicture(still, false); }  // without one, the cover
    void RestartLoadingCheck();
    void OnClickPlayPreview();
    void OnSongClicked();

    DESCRIBED(SongVideoItem, videoShowImg, _loadingPanel, _iconPlay, _effectHighlight, _playButtonState,
              OnClickPlayPreview, OnSongClicked)

protected:
    void OnEnabled() override;
    void Show() override;

private:
    void ShowPicture(engine::Ref<engine::Texture> picture, bool isPlaying);
    void ShowLoadingPanel(bool isShow);
    engine::Routine WaitForFile();

    engine::Started loading_;
};

// The same over the whole tab, with the buttons that start its song.
class SongVideoLargeItem : public SongVideoItem {
public:
    void AttachButtons();
    DESCRIBED(SongVideoLargeItem)

private:
    void Show() override;
};

// The row of song videos. One player serves all its cards and the large one: the current card shows the video, in a
// loop and with the song's preview for sound. A second player makes stills for the others, one at a time.
class SongVideoScrollview : public BaseSearchScrollviewData<ConfigSongDataItem> {
public:
    engine::Ref<engine::VideoPlayer> _videoPlayer, _previewVideoPlayer;
    std::vector<engine::Ref<engine::Entity>> _pagingButtons;  // shown with more than three songs

    void InitData(DiscoveryCategory model, SongList songs, Item::OnClick onClickItem) override;
    void RequestPlayVideo(SongVideoItem& item);  // or pauses it, if it plays
    void LendTo(SongVideoItem& largeItem);       // until SetItemClickedData
    void SetItemClickedData();
    SongVideoItem* Playing() const { return playing_.Get(); }

    DESCRIBED(SongVideoScrollview, _videoPlayer, _previewVideoPlayer, _pagingButtons)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& list, int index) override;

    engine::Routine AutoPlay();
    engine::Routine Play(engine::Ref<SongVideoItem> item);
    void Pause();
    void StopOwnPreview();
    void OnPlayPreview(const Message&);

    void RefreshThumbnail(SongVideoItem& item);
    engine::Routine MakeThumbnails();
    void KeepStill(const ConfigSongDataItem& song, const engine::VideoPlayer& player);
    void ShowStills();
    void OnVideoError(const SongPtr& song, const std::string& message);
    std::vector<SongVideoItem*> ShownItems() const;

    engine::Ref<SongVideoItem> playing_, beforeLarge_;
    SongPtr song_;       // whose video the main player has
    SongPtr stillSong_;  // and the second one
    SongList wantedStills_;
    std::map<int, engine::Ref<engine::Texture>> thumbnailCache_;  // by song; owned here
    engine::Started autoPlay_, play_, thumbnails_;
};

}  // namespace game
