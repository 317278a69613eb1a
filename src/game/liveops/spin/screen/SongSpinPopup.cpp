/*
 * Runs a visit to the jukebox, from the choice of songs to the reveal of the one that was won. A
 * press on the spin button sets off the animation, which drives the wheel. The wheel calls back
 * twice over: SetSongCardsInfo deals the songs again whenever the strip has moved by a card, and
 * OnSpinningCompleted takes the result. _isSpinning and _isSpinCompleted together bar closing and
 * a second spin from the press until the popup is next enabled.
 */
#include "game/liveops/spin/screen/SongSpinPopup.h"

#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/ConfigManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/spin/SongSpinService.h"
#include "game/liveops/spin/SongSpinSignals.h"
#include "game/liveops/spin/entry/CooldownText.h"
#include "game/liveops/spin/screen/SongSpinCloseButton.h"
#include "game/liveops/spin/screen/SongSpinMusicManager.h"
#include "game/liveops/spin/screen/SongSpinSongCard.h"
#include "game/liveops/spin/screen/SpinningWheelSongCards.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/states/VisualState.h"

namespace game {

namespace {

constexpr const char *CountDownTrigger = "CountDown", *IdleToActive = "IdleToActive", *SpinTrigger = "Spin";

// An empty slot counts as not winnable, so a list with gaps is built anew at each opening.
bool CanBeWon(const SongPtr& song) { return song && SongUtilities::CanBeGiven(*song); }

}  // namespace

// ---------------------------------------------------------------- coming and going
void SongSpinPopup::OnSet(const engine::Any& data) {
    // Data without a service leaves the earlier service in place.
    if (auto* service = data.Find<SongSpinService>()) _songSpinService = service;
}

void SongSpinPopup::OnCreated() {
    SVView::OnCreated();
    _closeButton->clicked += {this, &SongSpinPopup::OnButtonCloseClicked};
    _spinButton->clicked += {this, &SongSpinPopup::OnSpinButtonClicked};
    _spinningWheel->OnCardDataIndexChanged += {this, &SongSpinPopup::SetSongCardsInfo};
    _spinningWheel->OnSpinningCompleted += {this, &SongSpinPopup::OnSpinningCompleted};
}

void SongSpinPopup::OnEnabled() {
    _isSpinning = _isSpinCompleted = false;
    SVView::OnEnabled();
    _spinningWheel->StartIdleState();
}

void SongSpinPopup::OnDisabled() {
    // The popup may be disabled in the middle of a spin or of its entrance, with the lock still
    // held.
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    // OnSpinningCompleted hides the root; without this the next opening would show nothing.
    _popupRoot->SetActive(true);
    signals_.Dispose();
    if (_songSpinService) _songSpinService->OnDataUpdated() -= {this, &SongSpinPopup::OnSongSpinDataUpdated};
}

void SongSpinPopup::OnEnableFS() {
    SVView::OnEnableFS();
    if (_signalBus) signals_.Add(_signalBus->Subscribe<TimerUpdatedSignal>({this, &SongSpinPopup::OnTimerUpdated}));
    if (_songSpinService) {
        _songSpinService->OnDataUpdated() += {this, &SongSpinPopup::OnSongSpinDataUpdated};
        _songSpinService->OnSongSpinPopupShown();
    }
    // The list outlasts a visit. It is replaced as a whole as soon as one of its songs can no
    // longer be won.
    if (IsShouldUpdateSongList()) UpdateSongList();
    // Also counts the songs, so it has to follow UpdateSongList and precede the test for an empty
    // list below.
    SetSongCardsInfo(0);
    _spinningWheel->ResetPosition();
    _winner->Owner().SetActive(false);
    _animCloseButton->SetActive(true);
    if (_numberOfSongsValid == 0) _look->SetState("Empty");
    else OnSongSpinDataUpdated();
}

engine::Routine SongSpinPopup::OnBeforeShow() {
    OnSongSpinDataUpdated();  // again: at a later opening the animator has begun anew since OnEnableFS
    _songSpinAudioManager->PlayEventBgMusic();
    // Input stays locked while the popup comes in; OnAfterShow lifts the lock.
    EventSystemController::Instance().AddEventSystemLocker(*this);
    return SVView::OnBeforeShow();
}

void SongSpinPopup::OnAfterShow() {
    SVView::OnAfterShow();
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
}

void SongSpinPopup::OnBeforeHide() {
    // After a finished spin, OnSpinningCompleted has already begun to fade the jukebox's music.
    if (!_isSpinCompleted) {
        _songSpinAudioManager->StopEventBgMusic();
        _songSpinAudioManager->BringBackMenuMusic();
    }
    SVView::OnBeforeHide();
}

void SongSpinPopup::OnButtonCloseClicked() {
    if (_isSpinning || _isSpinCompleted || isClosing) return;
    if (_signalBus) _signalBus->Fire(SongSpinButtonClickedSignal{false});
    OnClose();
}

// ---------------------------------------------------------------- the songs
bool SongSpinPopup::IsShouldUpdateSongList() const { return !std::ranges::all_of(_songsData, &CanBeWon); }

void SongSpinPopup::UpdateSongList() {
    const auto table = ConfigManager::Instance().configSongData();
    SongList locked = table ? table->GetAllSong() : SongList();
    std::erase_if(locked, [](const SongPtr& song) { return !CanBeWon(song); });
    // Makes the list fit the array exactly: of 13 songs the first 10 stay, while 4 songs are
    // followed by 6 null entries. Since the gaps come last, the valid songs fill the indices from
    // 0 up to their count.
    locked.resize(NUMBER_OF_SONGS);
    std::ranges::copy(locked, _songsData.begin());
}

int SongSpinPopup::GetNumberOfValidSongs() const {
    return static_cast<int>(std::ranges::count_if(_songsData, [](const SongPtr& song) { return song != nullptr; }));
}

void SongSpinPopup::SetSongCardsInfo(int startIndex) {
    const int songs = _numberOfSongsValid = GetNumberOfValidSongs();
    if (songs == 0) return LogV2::Log("[SongSpin] Song data is null");
    // The wheel asks for one below or above the present index, and % keeps the sign of a negative
    // number. With 10 songs, -1 becomes 9 and 10 becomes 0.
    const int start = ((startIndex % songs) + songs) % songs;
    // The wheel counts its next step from this value, so it must be stored during the callback.
    _spinningWheel->MinCardDataIndex = start;
    for (int i = 0; i < _spinningWheel->SongCardCount(); ++i) {
        // With fewer songs than cards the songs repeat: 3 songs from start 2 give 2, 0, 1, 2 and
        // so on.
        const int index = (start + i) % songs;
        _spinningWheel->SetSongCardData(i, _songsData[static_cast<std::size_t>(index)], index);
    }
}

// ---------------------------------------------------------------- ready or resting
void SongSpinPopup::OnSongSpinDataUpdated() {
    // A change of state during or after a spin must not set a trigger that would pull the animator
    // out of it.
    if (_isSpinning || _isSpinCompleted || _numberOfSongsValid == 0) return;
    // Without a service the jukebox counts as ready.
    const SongSpinState state = _songSpinService ? _songSpinService->State().CurrentState() : SongSpinState::Active;
    _animatorController->SetTrigger(state == SongSpinState::Active ? IdleToActive : CountDownTrigger);
}

void SongSpinPopup::OnTimerUpdated(const TimerUpdatedSignal& signal) {
    _countDownText->SetText(FormatCooldownTime(signal.RemainingTime, "00m 00s"));
}

// ---------------------------------------------------------------- a spin
void SongSpinPopup::OnSpinButtonClicked() {
    if (_isSpinning || _isSpinCompleted || _numberOfSongsValid == 0) return;
    if (_signalBus) _signalBus->Fire(SongSpinButtonClickedSignal{true});
    StartSpinAnimation();
    _isSpinning = true;
}

void SongSpinPopup::StartSpinAnimation() {
    _animatorController->SetTrigger(SpinTrigger);
    // Held until OnSpinningCompleted, or until OnDisabled if the spin is cut short.
    EventSystemController::Instance().AddEventSystemLocker(*this);
}

void SongSpinPopup::ShowWinner() const {
    // Reads the song from the card under the middle line, so the strip must have come to rest
    // there by now.
    _winner->SetCardData(_spinningWheel->PointedSong());
    _winner->Owner().SetActive(true);
    // Back to normal size first, or a second showing would start from the 1.14 of the last one.
    _winner->Owner().SetLocalScale(engine::Vec3(1));
    engine::ScaleTo(_winner->Owner(), 1.14f, 0.35).SetEase(engine::Ease::OutBack);
}

// Home is seen from here on: it scrolls to the song. Who unlocks it closes this popup then.
void SongSpinPopup::OnSpinningCompleted(int closestCardIndex) {
    // Set before the signal goes out and before _isSpinning is cleared, so at no point are both
    // flags false and a new spin or a close possible.
    _isSpinCompleted = true;
    // The wheel adds the card's place to the top card's song, which may run past the list: with 10
    // songs, 11 means song 1.
    const SongPtr result = _numberOfSongsValid > 0
                               ? _songsData[static_cast<std::size_t>(closestCardIndex % _numberOfSongsValid)]
                               : nullptr;
    if (_signalBus) _signalBus->Fire(SongSpinResultRevealedSignal{result});
    _isSpinning = false;
    _songSpinAudioManager->StopEventBgMusic();
    // Only the root is hidden. The popup itself stays open until it is closed from outside.
    _popupRoot->SetActive(false);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    // With no song or no service nothing can be unlocked, so the popup closes itself.
    if (!result || !_songSpinService) return OnClose();
    _songSpinService->SongSpinCompleted(result);
    _songSpinAudioManager->PlaySongPreview(result);
}

}  // namespace game
