#include "game/songlists/suggestions/QuickPlayButtonVisualHandler.h"

#include "engine/particles/Particles.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/SongListSignals.h"
#include "game/songs/play/PlayRoad.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

void QuickPlayButtonVisualHandler::OnEnabled() {
    UpdateButtonSprite();
    // A result is processed while the home screen is away, so its signal is not enough.
    isNextButton_ |= GlobalService::Instance().previousSessionSongPlay != nullptr;
    if (!signalBus_) return;
    signals_.Add(signalBus_->Subscribe<QuickPlayButtonVisualsChangeSignal>({*this, [this](const auto& signal) {
                                                                                isNextButton_ =
                                                                                    signal.IsNextButtonVisuals;
                                                                                UpdateButtonVisuals(song_);
                                                                            }}));
    signals_.Add(signalBus_->Subscribe<QuickPlayButtonVisibilityChangeSignal>(
        {*this, [this](const auto& signal) { UpdateButtonVisibility(signal.IsVisible); }}));
}

void QuickPlayButtonVisualHandler::OnDisabled() {
    signals_.Dispose();
    activePointerId_.reset();
}

void QuickPlayButtonVisualHandler::UpdateButtonVisuals(SongPtr song) {
    using enum QuickPlayFace;
    song_ = std::move(song);
    if (!song_ || !PlayRoad::NeedsVideo(*song_)) state_ = isNextButton_ ? Next : Play;
    else if (coinsInsteadOfVideo && coinsInsteadOfVideo()) state_ = isNextButton_ ? NextWithCoins : PlayWithCoins;
    else state_ = isNextButton_ ? NextWithAds : PlayWithAds;
    _buttonVisualState->SetState(static_cast<int>(state_));
    UpdateButtonSprite();
}

void QuickPlayButtonVisualHandler::UpdateButtonSprite() {
    if (!_buttonImage) return;
    const bool playsAtOnce = state_ == QuickPlayFace::Play || state_ == QuickPlayFace::Next;
    const QuickPlayButtonSpritePack& pack = !playsAtOnce ? _blueButtonSprite
                                            : Singleton::FeatureConfig().CustomUIKpop.IsEnabled()
                                                ? _kpopPinkButtonSprite
                                                : _pinkButtonSprite;
    _buttonImage->sprite = activePointerId_ ? pack.PressedSprite : pack.NormalSprite;
}

void QuickPlayButtonVisualHandler::OnPointerDown(const PointerEvent& event) {
    if (!activePointerId_) activePointerId_ = event.finger;
    UpdateButtonSprite();
}

void QuickPlayButtonVisualHandler::OnPointerUp(const PointerEvent& event) {
    if (activePointerId_ == event.finger) activePointerId_.reset();
    UpdateButtonSprite();
}

void QuickPlayButtonVisualHandler::UpdateButtonVisibility(bool visible) {
    _buttonCanvasGroup->alpha = visible ? 1 : 0;
    _buttonCanvasGroup->interactable = _buttonCanvasGroup->blocksTouches = visible;
}

void QuickPlayButtonVisualHandler::PlayButtonVisualsChangeVFX() {
    if (_buttonVisualsChangeVFX) _buttonVisualsChangeVFX->Restart();
}

}  // namespace game
