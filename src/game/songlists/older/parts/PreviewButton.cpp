#include "game/songlists/older/parts/PreviewButton.h"

#include "engine/ui/Image.h"
#include "game/audio/PlaySongPreviewManager.h"

namespace game {

namespace {

constexpr float kRingEnds = 0.9f;

}  // namespace

void PreviewButton::Show(SongPtr song) {
    song_ = std::move(song);
    Owner().SetActive(song_ && !song_->urlPreview.empty());
    Follow();
}

void PreviewButton::PlayPreview() const {
    PlaySongPreviewManager& previews = PlaySongPreviewManager::Instance();
    if (IsHeard()) previews.StopPreview();
    else previews.PlayPreview(song_, previews.WhileActive(*this));
}

bool PreviewButton::IsHeard() const {
    return song_ && PlaySongPreviewManager::Instance().IsSongPlaying(song_->id, song_->zrmID);
}

void PreviewButton::OnEnabled() {
    using enum MessageBusType;
    for (const MessageBusType type : {OnPlayPreview, OnStopPreview, OnProgressPreview, FailToLoadPreview, RewardClose})
        messages_.Add(type, {this, &PreviewButton::Follow});
    Follow();
}

void PreviewButton::Follow(const Message& message) {
    const bool isHeard = IsHeard();
    idle->SetActive(!isHeard);
    playing->SetActive(isHeard);
    const auto* heard = isHeard ? message.data.Find<PreviewTypeCallBack>() : nullptr;
    ring->Owner().SetActive(heard && heard->progress <= kRingEnds);
    if (heard) ring->fillAmount = 1 - heard->progress;
}

}  // namespace game
