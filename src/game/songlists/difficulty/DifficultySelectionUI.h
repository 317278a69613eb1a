#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/songlists/difficulty/DifficultySelectButton.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
class Clip;
class Particles;
}  // namespace engine

namespace game {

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
    void OnButtonPressed(const Action& action) const;  // calls it, unless a choice was made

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
