#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

namespace game {

class SignalBus;
class SongSpinCloseButton;
class SongSpinMusicManager;
class SongSpinService;
class SongSpinSongCard;
class SpinningWheelSongCards;
class VisualState;
struct TimerUpdatedSignal;

// The jukebox. Its wheel shows the first locked songs; the one that stands in the middle at the end is won. The
// animation "Spin" leads through a spin by the calls that it makes.
class SongSpinPopup : public SVView, public Injected<SongSpinPopup> {
public:
    static constexpr int NUMBER_OF_SONGS = 10;

    engine::Ref<engine::Entity> _popupRoot;  // all that is seen
    engine::Ref<engine::Button> _spinButton, _closeButton;
    engine::Ref<engine::Animator> _animatorController;
    engine::Ref<SpinningWheelSongCards> _spinningWheel;
    engine::Ref<engine::Label> _countDownText;
    engine::Ref<SongSpinMusicManager> _songSpinAudioManager;
    engine::Ref<SongSpinCloseButton> _animCloseButton;
    engine::Ref<SongSpinSongCard> _winner;  // comes forward when the wheel stands
    engine::Ref<VisualState> _look;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { OnButtonCloseClicked(); }
    void OnEnableFS() override;
    engine::Routine OnBeforeShow() override;
    void OnAfterShow() override;
    void OnBeforeHide() override;
    void ShowWinner() const;
    DESCRIBED(SongSpinPopup, _popupRoot, _spinButton, _closeButton, _animatorController, _spinningWheel, _countDownText,
              _songSpinAudioManager, _animCloseButton, _winner, _look, ShowWinner)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    bool IsShouldUpdateSongList() const;
    void UpdateSongList();
    void SetSongCardsInfo(int startIndex);
    int GetNumberOfValidSongs() const;
    void OnSongSpinDataUpdated();
    void OnTimerUpdated(const TimerUpdatedSignal& signal);
    void OnSpinButtonClicked();
    void OnButtonCloseClicked();
    void StartSpinAnimation();
    void OnSpinningCompleted(int closestCardIndex);

    std::array<SongPtr, NUMBER_OF_SONGS> _songsData;
    int _numberOfSongsValid = 0;
    bool _isSpinning = false, _isSpinCompleted = false;
    SignalBus* _signalBus = nullptr;
    SongSpinService* _songSpinService = nullptr;
    SubscriptionBag signals_;
};

}  // namespace game
