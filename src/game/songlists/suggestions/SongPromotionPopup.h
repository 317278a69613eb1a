#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/suggestions/SongPromotionPopupService.h"
#include "game/ui/views/SVView.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
class LottiePlayer;
class VideoPlayer;
}  // namespace engine

namespace game {

// Shows a campaign's picture, video or animation, and closes by itself when that cannot be done. Opened with a
// SongPromotionPopupContext.
class SongPromotionPopup : public SVView {
public:
    engine::Ref<engine::Image> _coverImage;
    engine::Ref<engine::Entity> _videoImage;  // the video and the animation are both drawn on it
    engine::Ref<engine::VideoPlayer> _videoPlayer;
    engine::Ref<engine::LottiePlayer> _lottie;
    engine::Ref<engine::Entity> _exploreButton, _exploreAdsButton, _maskLoading;
    engine::Ref<engine::Label> _exploreButtonText, _exploreAdsButtonText;
    engine::Ref<engine::CanvasGroup> _content;
    engine::Ref<engine::Label> title, caption;  // the name of what it leads to, below the usual title

    void OnSet(const engine::Any& data) override;
    void OnClose() override;
    void OnKeyBack() override { OnCloseClicked(); }
    void OnExploreClicked();
    void OnCloseClicked();

    DESCRIBED(SongPromotionPopup, _coverImage, _videoImage, _videoPlayer, _lottie, _exploreButton, _exploreAdsButton,
              _maskLoading, _exploreButtonText, _exploreAdsButtonText, _content, title, caption, OnExploreClicked,
              OnCloseClicked)

private:
    void OnCreated() override;
    void ShowContent();
    void SetContentVisible(bool visible);
    void FallbackClose(double seconds = 0);

    SongPromotionPopupContext context_;
    MessageSubscriptions messages_;
    engine::Tween fallback_;
    bool shownTracked_ = false, closed_ = true;
};

}  // namespace game
