#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace game {

// Gives each of its particles another cell of a sheet of covers, as far as there are cells.
class UniqueSmallSurroundCovers : public engine::Component {
public:
    engine::Ref<engine::Particles> _smallCoversSystem;

    void TrySetActive() const;  // as the flag says
    void RandomUniqueCovers() const;
    DESCRIBED(UniqueSmallSurroundCovers, _smallCoversSystem)
};

// Plays over the loading of each song that the menus start: its cover spins in, and small ones fly around it until the
// song is there. One lives for the whole run.
class LoadingSceneVFXHandler : public Listener {
public:
    engine::Ref<engine::Entity> _vfxObject, _albumMaskObject;
    engine::Ref<engine::Particles> _albumArtSystem, _mainSystem;
    engine::Ref<UniqueSmallSurroundCovers> _smallCovers;
    std::vector<engine::Ref<engine::Entity>> _backgroundObjects;  // easy and normal, hard and expert, master and hell
    engine::Ref<engine::Animator> _mainAnimator;                  // "Begin Loading", "Complete Loading", "Neutral"
    float _startDelay = 1, _loadingSnoozeDuration = 0, _completeLoadingAnimationDuration = 0.5f;

    static engine::Event<>& OnLoadingVFXCompleted();
    static bool IsHiddenOnTutorialSession();
    void Begin();
    DESCRIBED(LoadingSceneVFXHandler, _vfxObject, _albumMaskObject, _albumArtSystem, _mainSystem, _smallCovers,
              _backgroundObjects, _mainAnimator, _startDelay, _loadingSnoozeDuration, _completeLoadingAnimationDuration)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLoadingInfo(float percent, const std::string&, bool isError);
    void Cut();
    void DisposeMainSystem() const;
    engine::Routine PlayMainSystem();

    engine::Started _mainSystemPlayRoutine;
    bool isLoaded_ = false;
};

}  // namespace game
