#pragma once
#include "engine/motion/Curve.h"

namespace engine {
class Graphic;
class SpriteRenderer;
}  // namespace engine

namespace game {

class AudioVisualizerManager;

// Scales and tints a row of bars, those of its children whose names begin with a prefix.
class AudioVisualizerInstance : public engine::Component {
public:
    engine::Ref<AudioVisualizerManager> _manager;
    std::string _visualizerNamePrefix = "Visualizer";
    engine::Vec3 _startingScale{1}, _targetScaleFirst{1, 10, 1}, _targetScaleLast{1, 10, 1};
    engine::Gradient _colorGradient;
    float _smoothSpeed = 15, _smoothAttackSpeed = 50;  // while falling, and while rising
    engine::Curve _loudnessStrengthToMultiplier = engine::Curve::Straight(0, 1);

    void SetColor(const engine::Gradient& gradient) { _colorGradient = gradient; }
    DESCRIBED(AudioVisualizerInstance, _manager, _visualizerNamePrefix, _startingScale, _targetScaleFirst,
              _targetScaleLast, _colorGradient, _smoothSpeed, _smoothAttackSpeed, _loudnessStrengthToMultiplier)

private:
    struct VisualizerObject {
        engine::Ref<engine::Entity> Transform;
        engine::Vec3 OriginalScale;
        engine::Ref<engine::SpriteRenderer> SpriteRenderer;
        engine::Ref<engine::Graphic> Image;
    };

    void OnFirstFrame() override;
    void OnLateFrame() override;
    float Step(bool isRising) const;
    std::vector<VisualizerObject> _objectsToVisualize;
};

}  // namespace game
