#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class StarGroupUI;
class VisualState;

// The button of one version of a song, or of another round of the present one (templates/songs/DifficultyButton).
class DifficultySelectButton : public engine::Component {
public:
    engine::Ref<engine::Button> _button;  // when it is not set, the button of the same object
    engine::Ref<engine::Label> _difficultyText;
    engine::Ref<StarGroupUI> _starGroupUI;
    engine::Ref<VisualState> _difficultyVariants;  // a state for each SongDifficulty, then one for another round
    engine::Ref<engine::Entity> _videoMark;        // shown when a video opens the version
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

}  // namespace game
