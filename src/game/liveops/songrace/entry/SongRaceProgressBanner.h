#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
class ProgressBar;
class RectBox;
}  // namespace engine

namespace game {

class ISongRaceManager;
class SignalBus;
class SongRaceService;
class StarCrownUITarget;

// The card of a running race in the song lists. A song's stars fly into it from the result; when the race is over it
// leads to the end.
class SongRaceProgressBanner : public ItemInSongList, public Injected<SongRaceProgressBanner> {
public:
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::RectBox> _handle;  // runs along the bar: the stars land on it
    engine::Ref<engine::Label> _playerStarText, _goalStarText, _timeText;
    engine::Ref<StarCrownUITarget> _starCrownTarget;
    engine::Ref<engine::RectBox> _character1, _character2;
    float _animationDuration = 1;

    void Construct(ISongRaceManager* songRaceManager, SongRaceService* songRaceService, SignalBus* signalBus);
    void OnClickButtonCard() override;
    void OnAnyStarOrCrownJumpComplete();
    DESCRIBED(SongRaceProgressBanner, _progressSlider, _handle, _playerStarText, _goalStarText, _timeText,
              _starCrownTarget, _character1, _character2, _animationDuration, OnAnyStarOrCrownJumpComplete)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    engine::Routine StartTimer();
    engine::Routine ShowLastSong();
    bool CanStarsFly() const;
    void UpdateProgress(int playerStars, int goalStars);

    ISongRaceManager* manager_ = nullptr;
    SongRaceService* service_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    int _currentPlayerStars = 0;
    engine::Tween slide_;
};

}  // namespace game
