#pragma once
#include "engine/motion/Tween.h"
#include "game/themes/core/ThemeConfig.h"
#include "game/themes/core/ThemeController.h"

namespace engine {
class VideoPlayer;
}

namespace game {

// A theme whose backgrounds are videos. Two players take turns: while one plays, the other prepares the next mood's.
class ThemeWithVideoPlayer : public ThemeController, public TapEffectsOfConfig, public SoundsOfConfig {
public:
    std::vector<std::string> _moodVideoClips;  // paths of MP4 files among the resources, by background
    engine::Ref<engine::VideoPlayer> _videoPlayerA, _videoPlayerB;
    engine::Ref<engine::SpriteRenderer> _videoPlaceHolder;  // seen until the first one plays

    void ChangeBgMainSprite(int idx) override;
    int ValidateMoodIndex(int index) const override { return MapMood(index, _moodVideoClips.size()); }
    int ShownClip() const { return screens_[active_].clip; }
    DESCRIBED(ThemeWithVideoPlayer, _moodVideoClips, _videoPlayerA, _videoPlayerB, _videoPlaceHolder)

protected:
    void InitThemeVisual() override;
    engine::Routine DelayChangeBG(float t, int idx) override;
    void OnReplay(const ReplaySignal&) override {}  // the next round's first mood brings its video
    void OnDestroyed() override;
    const ThemeConfig* Config() const override { return GetThemeConfig(); }

private:
    struct Screen {
        engine::Ref<engine::VideoPlayer> player;
        engine::Ref<engine::Sprite> sprite;  // shows the texture of the player
        int clip = -1;
    };

    void Prepare(Screen& screen, int clip);
    void Show(Screen& screen);
    void OnFirstVideoPrepared();
    engine::Routine DisablePlaceHolder();
    bool ShowMoodVideoClip(int clipIndex);  // true when the players were swapped
    engine::Routine PrewarmNextMoodVideoClip();
    void PlayVideoZoomEffect();

    std::array<Screen, 2> screens_;
    std::size_t active_ = 0;
    engine::Started prewarming_;
    engine::Tween _videoZoomTween;
    engine::Vec3 _initialBgScale{1};
    float width_ = 0;  // the width of the still that the background was laid out with, in units
};

}  // namespace game
