#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
class Clip;
class Label;
class Particles;
}  // namespace engine

namespace game {

class StarGroupUI;
class VisualState;

// The button of one version of a song, or of another round of the present one (templates/songs/DifficultyButton).
class DifficultySelectButton : public engine::Component {
public:
    engine::Ref<engine::Button> _button;  // none: the one on its object
    engine::Ref<engine::Label> _difficultyText;
    engine::Ref<StarGroupUI> _starGroupUI;
    engine::Ref<VisualState> _difficultyVariants;  // by SongDifficulty, then endless
    engine::Ref<engine::Entity> _videoMark;        // of a version that a video opens
    float _widthBig = 500, _widthSmall = 400;

    void Setup(SongPtr song, int index, engine::Delegate<void(const SongPtr&)> onClickAction, bool isEndless,
               bool useWideVersion);
    void TryPlaySong();
    const SongPtr& SongData() const { return song_; }
    engine::Button& GetButton();

    DESCRIBED(DifficultySelectButton, _button, _difficultyText, _starGroupUI, _difficultyVariants, _videoMark,
              _widthBig, _widthSmall)

private:
    SongPtr song_;
    engine::Delegate<void(const SongPtr&)> playSongAction_;
    int index_ = 0;
    bool isEndless_ = false;
};

// A button for each version of a song, and one for another round (templates/songs/DifficultyButtons). The first tap
// counts; it is reported a second later, when its animation is over.
class DifficultySelectionUI : public engine::Component {
public:
    using Action = engine::Delegate<void()>;

    std::vector<engine::Ref<DifficultySelectButton>> _buttons;
    engine::Ref<DifficultySelectButton> _endlessModeButton;
    engine::Ref<engine::Particles> _songPlayParticle;
    engine::Ref<engine::Clip> _buttonAppearAudioClip, _songSelectedAudioClip;

    void Setup(const SongPtr& currentDifficulty, const SongList& difficulties, bool showEndlessModeButton,
               Action onButtonPressed, engine::Delegate<void(const SongPtr&)> onDifficultySelected,
               Action onEndlessModeSelected);
    engine::Button& EndlessModeButton() const { return _endlessModeButton->GetButton(); }
    bool IsProcessingClick() const { return isProcessingClick_; }
    void OnButtonPressed(const Action& action) const;  // runs it, unless a choice was made

    DESCRIBED(DifficultySelectionUI, _buttons, _endlessModeButton, _songPlayParticle, _buttonAppearAudioClip,
              _songSelectedAudioClip)

private:
    void OnDestroyed() override;
    engine::Routine Reveal();
    engine::Routine PlaySongSelectedAnimation(engine::Ref<DifficultySelectButton> chosen, Action onComplete);

    std::vector<engine::Ref<DifficultySelectButton>> shown_;
    engine::Started reveal_, selection_;
    bool isProcessingClick_ = false, useWideVersion_ = false, playedOpenAnimation_ = false;
};

}  // namespace game
