#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"
#include "game/songlists/card/SongCardButtons.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class DifficultyTag;
class SongChallengeController;
class SongCover;
class StarGroupUI;

// The templates that the challenge puts into screens of others.
struct SongChallengeAssetConfig {
    engine::Ref<engine::Entity> SongCardButtonPrefab, StarProgressBarUI;
    DESCRIBED(SongChallengeAssetConfig, SongCardButtonPrefab, StarProgressBarUI)
};

// The only button of a song's card in the challenge: it plays, or tells how many stars are lacking.
class SongChallengeSongCardButton : public SongCardButton, public Injected<SongChallengeSongCardButton> {
public:
    engine::Ref<engine::Label> _starLockAmount;

    // Makes a card that has its song one of the challenge, for good.
    static void SetupSongcardVisual(SongCardUGUI& card, Container& scope);
    void Construct(Container* scope) { scope_ = scope; }
    void SetUpStateData(int state, const engine::Any& stateData) override;  // the stars that it takes
    DESCRIBED(SongChallengeSongCardButton, _starLockAmount)

private:
    void ShowStarsLacking() const;
    Container* scope_ = nullptr;
    int starLockCount_ = 0;
};

class SongChallengeProgressMark : public engine::Component {
public:
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::Image> _image;  // grey until it is reached

    void Init(int markValue, bool isCompleted);
    DESCRIBED(SongChallengeProgressMark, _text, _image)
};

// The bar of a session's stars, with a mark for each group of songs.
class SongChallengeProgressUI : public engine::Component {
public:
    engine::Ref<engine::Entity> _progressMarkContainer, _mileStonePrefab;
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::Label> total;
    float _sliderEffectTime = 0.5f;

    // With a previous total it stands there until PlayProgressEffect.
    void Init(std::vector<int> milestones, int stars, std::optional<int> previousStars = {});
    void PlayProgressEffect();
    DESCRIBED(SongChallengeProgressUI, _progressMarkContainer, _mileStonePrefab, _progressSlider, total,
              _sliderEffectTime)

private:
    float ShareOf(int stars) const;
    void ShowTotal(int stars) const;
    std::vector<int> milestones_;
    std::vector<engine::Ref<SongChallengeProgressMark>> marks_;
    int stars_ = 0;
};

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
