#include "game/songlists/suggestions/SongPromotionPopup.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/AspectFitter.h"
#include "engine/video/LottiePlayer.h"
#include "engine/video/VideoPlayer.h"
#include "game/app/SceneManager.h"
#include "game/assets/files/FileUtilities.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

constexpr double VIDEO_PREPARE_TIMEOUT = 5;

}  // namespace

void SongPromotionPopup::OnCreated() {
    SVView::OnCreated();
    messages_.Add(MessageBusType::LoadToGameplay, {*this, [this](const Message&) { OnClose(); }});
    _videoPlayer->prepared += {this, &SongPromotionPopup::ShowContent};
    _videoPlayer->failed += {*this, [this](const std::string&) { FallbackClose(); }};
}

void SongPromotionPopup::OnSet(const Any& data) {
    shownTracked_ = closed_ = false;
    context_ = data.Or(SongPromotionPopupContext());
    SetContentVisible(false);
    if (SceneManager::IsPlayScene()) return FallbackClose();

    const std::string heading = LocalizationData::Get("promotion.title");
    title->SetText(context_.Name.empty() ? heading : context_.Name);
    caption->SetText(context_.Name.empty() ? "" : heading);
    _exploreButton->SetActive(!context_.IsAdsUnlockSong);
    _exploreAdsButton->SetActive(context_.IsAdsUnlockSong);
    _exploreButtonText->text = _exploreAdsButtonText->text =
        LocalizationData::Get(context_.Destination == "song" ? "promotion.play" : "promotion.explore");
    _maskLoading->SetActive(true);
    _coverImage->sprite = context_.Cover;
    _coverImage->Owner().SetActive(static_cast<bool>(context_.Cover));
    _videoImage->SetActive(!context_.Cover);

    if (!context_.VideoFile.empty()) {
        FallbackClose(VIDEO_PREPARE_TIMEOUT);
        _videoPlayer->Open(context_.VideoFile);
    } else if (context_.LottieJson.empty() ? static_cast<bool>(context_.Cover) : _lottie->Open(context_.LottieJson))
        ShowContent();
    else FallbackClose();
}

void SongPromotionPopup::ShowContent() {
    fallback_.Kill();
    if (const Texture* film = _videoImage->Get<RawImage>()->Picture())
        _videoImage->Get<AspectFitter>()->ratio = film->Size().x / film->Size().y;
    SetContentVisible(true);
    if (!std::exchange(shownTracked_, true)) SongPromotionPopupAnalytic::LogShow();
}

void SongPromotionPopup::SetContentVisible(bool visible) {
    _maskLoading->SetActive(false);
    _content->alpha = visible ? 1 : 0;
    _content->interactable = _content->blocksTouches = visible;
}

// Closes in a later frame even without a delay: a view cannot close before it has begun to open.
void SongPromotionPopup::FallbackClose(double seconds) {
    fallback_.Kill();
    fallback_ = After(seconds, {this, &SongPromotionPopup::OnClose});
}

void SongPromotionPopup::OnExploreClicked() {
    if (closed_) return;
    SongPromotionPopupAnalytic::LogClick("enter");
    SetContentVisible(false);
    OnClose();
    if (context_.Service) context_.Service->OnExploreClicked(context_.Destination, context_.Id);
}

void SongPromotionPopup::OnCloseClicked() {
    if (!closed_) SongPromotionPopupAnalytic::LogClick("close");
    OnClose();
}

void SongPromotionPopup::OnClose() {
    if (std::exchange(closed_, true)) return;
    fallback_.Kill();
    _maskLoading->SetActive(false);
    _videoImage->SetActive(false);
    _videoPlayer->Close();
    _lottie->Close();
    if (!context_.VideoFile.empty()) FileUtilities::DeleteFile(context_.VideoFile, true);
    SVView::OnClose();
}

}  // namespace game
