#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/safemode/kit/SafeModeSceneName.h"
#include "game/safemode/kit/songs/SafeModeSongData.h"

namespace engine {
class Button;
}

namespace game::safemode {

// Chooses a song and opens its play, after the menu had time to go.
class SafeModeSongCard final : public engine::Component {
public:
    SafeModeSongName songName = SafeModeSongName::CsikosPost;
    SafeModeSceneName targetScene = SafeModeSceneName::EmptyScene;
    float delayBeforePlay = 0;
    engine::Ref<engine::Button> _button;

    void OnCardClicked();
    DESCRIBED(SafeModeSongCard, songName, targetScene, delayBeforePlay, _button)

private:
    void OnCreated() override;
    engine::Routine PlaySongWithDelay();
    bool isOpening_ = false;
};

}  // namespace game::safemode
