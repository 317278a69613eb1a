#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Animator;
class Button;
class Clip;
class Label;
}  // namespace engine

namespace game::sablestep {

class PlayerController;

// The pause menu. Resuming counts down from three, then continues music and attacks in sync.
class PauseController final : public engine::Component {
public:
    engine::Ref<engine::Clip> changeSelectionSfx, setSelectionSfx, tickCounterSfx;
    engine::Ref<PlayerController> playerController;
    engine::Ref<engine::Animator> pauseMenu;
    engine::Ref<engine::Label> pauseTimerText;
    engine::Ref<engine::Button> resumeButton, retryButton, quitButton;
    engine::Ref<engine::Entity> uiFade;

    void Pause();
    void Resume();
    void Retry();
    void Quit();
    void Close();  // without going on
    static void ToggleAttacks(bool active);
    void AutoAssignReferences();
    DESCRIBED(PauseController, changeSelectionSfx, setSelectionSfx, tickCounterSfx)

private:
    void OnCreated() override { AutoAssignReferences(); }
    void OnFirstFrame() override;
    engine::Routine CountDown();
    void GoOn();
    void PlayConfirm();
    void Fade(bool on) const;
    float savedAudioVolume = 1;
    double audioPosition = 0;  // place in the music; below 0 when it was still to begin
    engine::Started counting_;
};

}  // namespace game::sablestep
