#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

class ProgressiveMoodVFXLayer;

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
