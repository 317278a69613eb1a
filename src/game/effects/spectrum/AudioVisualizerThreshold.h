#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace game {

class AudioVisualizerInstance;

// Gives the bars another gradient at each level of the streak, and shows a rainbow at the top one.
class AudioVisualizerThreshold : public Listener {
public:
    std::vector<int> _threshold;  // ascending; the flag's go before these
    std::vector<engine::Gradient> _colorGradients;
    std::vector<engine::Ref<AudioVisualizerInstance>> _visualizerInstances;
    engine::Ref<engine::Entity> _rainbow;

    void UpdateColor(int levelIndex) const;
    DESCRIBED(AudioVisualizerThreshold, _threshold, _colorGradients, _visualizerInstances, _rainbow)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnTileHit();
    int _currentLevel = -1;
};

}  // namespace game
