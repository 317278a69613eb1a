#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// One decorative layer behind the field, which shows at most one of its effects.
class ProgressiveMoodVFXLayer : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _layerEffects;  // in the order of the layer's enumeration, from 2 on

    void TryPlaying(int enumIndex) const;  // 0 hides the layer, 1 is any effect
    void ActivateAtIndex(int index) const;
    DESCRIBED(ProgressiveMoodVFXLayer, _layerEffects)
};

// Four layers that grow with the mood, as remote configuration has it.
class ProgressiveMoodVFXHandler : public Listener {
public:
    engine::Ref<ProgressiveMoodVFXLayer> _topLayer, _middleLayer, _bottomLayer, _sideLayer;
    engine::Ref<engine::Sprite> _vfxMainSprite;  // the stack is scaled until this is as high as the screen
    DESCRIBED(ProgressiveMoodVFXHandler, _topLayer, _middleLayer, _bottomLayer, _sideLayer, _vfxMainSprite)

private:
    void OnCreated() override { CheckForRemoteConfig(); }
    void OnEnabled() override;
    void OnFirstFrame() override { SetupTransform(); }
    void CheckForRemoteConfig();
    void SetupTransform() const;
    void OnMoodChange(const Message& message);

    std::map<int, ProgressiveMoodLevelSettings> _moodLevelSettings;
};

}  // namespace game
