#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/RectBox.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Graphic;
}

namespace game {

class SongSpinCloseButton;
class SongSpinMusicManager;
class SongSpinPopupEffect;
class SongSpinSongCard;

// The jukebox's wheel: a strip of a few cards behind a window. Whenever it has moved by a card, the one that left joins
// the other end, and all songs go one further. With an odd number of cards in the window a new one reaches the middle
// between two such steps, which is when it ticks.
class SpinningWheelSongCards : public engine::Component {
public:
    std::vector<engine::Ref<SongSpinSongCard>> _songCards;  // from the top
    engine::Ref<engine::RectBox> _songCardContainer, _displayZone;
    engine::Ref<engine::Graphic> _ring;  // round the middle card, while the strip stands still
    engine::Ref<SongSpinCloseButton> _animCloseButton;
    float _idleSpeed = 100, _spinningSpeed = 300;  // upwards, a second
    float _timeToStop = 0.5f;
    engine::Ref<SongSpinMusicManager> _songSpinAudioManager;
    engine::Ref<SongSpinPopupEffect> _songSpinPopupEffect;

    engine::Event<int> OnCardDataIndexChanged;  // the song of the top card should be this one now
    engine::Event<int> OnSpinningCompleted;     // it stands; the song in the middle
    int MinCardDataIndex = 0;                   // the song of the top card

    void StartIdleState();
    void StartSpinning();
    void StopSpinning();
    void PlayRewardedSFX() const;
    void OnSpinAnimationFinished();
    void ResetPosition();
    void SetSongCardData(int index, const SongPtr& songData, int songDataIndex) const;
    int SongCardCount() const { return static_cast<int>(_songCards.size()); }
    // The card under the middle line, from the top, and how far the line is above that card's own middle.
    int GetCurrentCardPointedIndex(float& translate) const;
    SongPtr PointedSong() const;

    DESCRIBED(SpinningWheelSongCards, _songCards, _songCardContainer, _displayZone, _ring, _animCloseButton, _idleSpeed,
              _spinningSpeed, _timeToStop, _songSpinAudioManager, _songSpinPopupEffect, StartSpinning, StopSpinning,
              PlayRewardedSFX, OnSpinAnimationFinished)

private:
    void OnFrame() override;
    void OnDisabled() override;
    void ReadPositions();
    float Bottom() const;
    void MoveContainer(float up) const;
    void TeleportCardsDown();
    void TeleportCardsUp();
    void SpeedTo(float speed, double seconds, engine::Ease ease);
    void Snap();

    float _currentSpeed = 0, _songCardSizeY = 0, _topYDisplayZone = 0, _bottomYDisplayZone = 0;
    int _currentPointedCardIndex = 0;
    bool _isInIdleState = false;
    engine::Tween _speedTween, snapping_;
};

}  // namespace game
