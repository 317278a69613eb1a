#pragma once
#include "engine/scene/Component.h"
#include "game/songlists/card/decor/HighScoreText.h"

namespace engine {
class CanvasGroup;
}  // namespace engine

namespace game {

// Fades the play button of a song with stars in and out as its card opens and closes.
class ButtonSongCardAnimation : public engine::Component, public IEasedAnimatable {
public:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    bool ShouldAnimate = false;

    void ApplyEased(float eased) override;
    DESCRIBED(ButtonSongCardAnimation, _canvasGroup)
};

}  // namespace game
