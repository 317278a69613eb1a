#pragma once
#include "game/assets/offload/DependencyInjector.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class CanvasGroup;
class Particles;
}  // namespace engine

namespace game {

class PreviousScoreCounter;
class PreviousStarItemFX;

// Reveals the song's disc with the player's best result, and takes it away when the play starts. Where the start card
// presents the song, only the light and the music around that are left to it.
class ActionPhaseVFXHandler : public Listener, public IInjectable {
public:
    engine::Ref<engine::Particles> _mainSystem, _albumArtSystem;
    engine::Ref<engine::Entity> _progressBar, _oldAlbumUI;  // of the scene
    engine::Ref<engine::Entity> _presentation;              // all that the start card shows, too
    engine::Ref<engine::CanvasGroup> _previousResultContent;
    std::vector<engine::Ref<engine::Entity>> _difficultyFrames;  // by rank
    engine::Ref<PreviousScoreCounter> _previousScoreCounter;
    std::vector<engine::Ref<PreviousStarItemFX>> _starsAndCrowns;
    float _starItemInterval = 0.2f;
    engine::Ref<engine::Animator> _overlayLayersAnimator;  // "Slide In", "Slide Out"

    static engine::Event<>& OnVisualShown();
    std::vector<InjectableAttribute> Injectables() override;
    DESCRIBED(ActionPhaseVFXHandler, _mainSystem, _albumArtSystem, _progressBar, _oldAlbumUI, _presentation,
              _previousResultContent, _difficultyFrames, _previousScoreCounter, _starsAndCrowns, _starItemInterval,
              _overlayLayersAnimator)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDestroyed() override { StopIdleMusic(); }
    void OnGameSetUp();
    void OnGameStart(int);
    void StartReveal();
    void StopIdleMusic();
    void ShowProgressBar(bool on) const;
    engine::Routine Reveal();
    engine::Routine ShowPreviousResult();

    bool isSetUp_ = false, isRevealed_ = false, hasIdleMusic_ = false;
};

}  // namespace game
