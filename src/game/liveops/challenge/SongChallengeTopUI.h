#pragma once
#include "game/kit/container/Injected.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/states/VisualState.h"

namespace engine {
class CanvasGroup;
class Label;
}  // namespace engine

namespace game {

class DifficultyTag;
class SongCover;
class StarGroupUI;

// The song that the challenge's screen offers above its list; it shrinks and fades as the list moves over it.
class SongChallengeTopUI : public engine::Component, public Injected<SongChallengeTopUI> {
public:
    engine::Ref<SongCover> _cover;
    engine::Ref<DifficultyTag> difficulty;
    engine::Ref<StarGroupUI> stars;
    engine::Ref<engine::Label> _songName, _artistName, _highScore;
    engine::Ref<VisualState> _playButtonVS;  // play, video
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    float _scrollEffectDistance = 250, _effectFinalScale = 0.7f;

    void Construct(Container* scope) { scope_ = scope; }
    void Init(SongPtr song, const ISongModel& best);
    float OnScroll(float distance);  // answers how much of it is seen
    void OnPlayButtonClick();
    DESCRIBED(SongChallengeTopUI, _cover, difficulty, stars, _songName, _artistName, _highScore, _playButtonVS,
              _canvasGroup, _scrollEffectDistance, _effectFinalScale, OnPlayButtonClick)

private:
    void Play(const SongPtr& song);
    Container* scope_ = nullptr;
    SongPtr song_;
};

}  // namespace game
