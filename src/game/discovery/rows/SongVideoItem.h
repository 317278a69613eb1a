#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/discovery/rows/SmallSongCard.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class RawImage;
class Texture;
}  // namespace engine

namespace game {

class VisualState;

// A portrait card of a song with a video: its cover at first, then a still, or the video itself.
class SongVideoItem : public DiscoverySongCard {
public:
    engine::Ref<engine::RawImage> videoShowImg;  // lies over the cover
    engine::Ref<engine::Entity> _loadingPanel, _iconPlay, _effectHighlight;
    engine::Ref<VisualState> _playButtonState;              // playing, paused
    engine::Delegate<void(SongVideoItem&)> refreshImageCb;  // its file is there
    engine::Delegate<void(SongVideoItem&)> onPlayPreviewCb;

    static constexpr double kFilePoll = 0.5;  // seconds between two looks for the file

    static std::string VideoPathOf(const ConfigSongDataItem& song);  // empty until the file is on the device
    std::string GetVideoPath() const;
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

}  // namespace game
