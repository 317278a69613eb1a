#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Clip;
}  // namespace engine

namespace game {

// A short film of tiles that are tapped. Its animations call for its sounds, and for the start button.
class NewVideoTutorial : public engine::Component {
public:
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Entity> startBtn;
    engine::Ref<engine::Clip> musicTextClip, musicNoTextClip;

    void Play(int index);  // 1: with words; 2: without; else there is no film
    void PopupStartBtn();  // once
    void PlayTextAudioClip() { PlayClip(musicTextClip); }
    void PlayNoTextAudioClip() { PlayClip(musicNoTextClip); }

    DESCRIBED(NewVideoTutorial, animator, startBtn, musicTextClip, musicNoTextClip, PopupStartBtn, PlayTextAudioClip,
              PlayNoTextAudioClip)

private:
    void OnCreated() override;
    void PlayClip(engine::Ref<engine::Clip> clip) const;
    bool isPopupStartBtn_ = false;
};

}  // namespace game
