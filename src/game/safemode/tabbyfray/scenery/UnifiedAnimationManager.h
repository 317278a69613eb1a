#pragma once
#include "game/safemode/tabbyfray/beat/RhythmActions.h"
#include "game/safemode/tabbyfray/scenery/AnimationPrefabConfig.h"
#include "game/safemode/tabbyfray/scenery/ScaleAnimationConfig.h"

namespace game::tabbyfray {

// One clock for all that moves to the beat. Each bar that ends sets it back to 0.
class UnifiedAnimationManager final : public engine::Component {
public:
    using Scales = std::vector<engine::Ref<ScaleAnimationConfig>>;
    engine::Ref<engine::Entity> scaleParent, clipParent;  // only what is below them; without them all of the scene
    void StartAll() { _isRunning = true; }
    void StopAll();
    void Reset() { _globalTime = 0; }
    void Refresh();  // looks for the objects anew
    void AddScaleConfig(const Scales& configs);
    void OnRhythmSystem(E_RhythmToAction action);
    DESCRIBED(UnifiedAnimationManager, scaleParent, clipParent, StartAll, StopAll, Refresh)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void CollectConfigsFromPrefabs();
    void InitDefaultScaleCurves();
    void PauseAllAnimations();
    void UpdateScaleAnimations();
    void UpdateClipAnimations();
    Scales _scaleConfigs;
    std::vector<engine::Ref<AnimationPrefabConfig>> _clipConfigs;
    float _globalTime = 0;
    bool _isRunning = false;
};

}  // namespace game::tabbyfray
