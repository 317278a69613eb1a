// Bars that move with the spectrum of the song.
#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class AudioSource;
class Camera;
class Graphic;
class SpriteRenderer;
}  // namespace engine

namespace game {

// Turns the song's spectrum into loudness values from 0 to 1, once a frame.
class AudioVisualizerManager : public engine::Component {
public:
    int _sampleSize = 512;  // a power of two
    float _audioMultiplier = 40;
    float _spectrumStartCutoff = 0.05f, _spectrumEndCutoff = 0.2f;  // parts of the spectrum that are left out
    engine::Curve _frequencyWeightCurve = engine::Curve::Flat(1);
    engine::Ref<engine::Entity> _bottom, _slideWay;  // the two layouts
    std::vector<float> _audioSamples, LoudnessValues;

    void Init();
    void CalculateLoudnessValues();
    DESCRIBED(AudioVisualizerManager, _sampleSize, _audioMultiplier, _spectrumStartCutoff, _spectrumEndCutoff,
              _frequencyWeightCurve, _bottom, _slideWay)

private:
    void OnCreated() override { Init(); }
    void OnFrame() override;
};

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

enum class ScreenEdge : int { Top = 0, Bottom = 1, Left = 2, Right = 3 };
DESCRIBED_ENUM(ScreenEdge, Top, Bottom, Left, Right)

struct AlignedObject {
    engine::Ref<engine::Entity> target;
    ScreenEdge edge = ScreenEdge::Bottom;
    float offset = 0;  // inwards, in units
    DESCRIBED(AlignedObject, target, edge, offset)
};

// Pins objects to the edges of the screen, once.
class ScreenEdgeAligner : public engine::Component {
public:
    engine::Ref<engine::Camera> targetCamera;  // none: the main one
    std::vector<AlignedObject> objects;

    void AlignAll() const;
    void AlignToEdge(const AlignedObject& item) const;
    DESCRIBED(ScreenEdgeAligner, targetCamera, objects, AlignAll)

private:
    void OnFirstFrame() override { AlignAll(); }
};

// Builds a centred column of sliced sprites, the first on top.
class SpriteArranger : public engine::Component {
public:
    float spacing = 0.2f;
    int count = 5;
    engine::Vec2 spriteSize{1};
    engine::Ref<engine::SpriteRenderer> spriteTemplate;

    void Arrange() const;
    DESCRIBED(SpriteArranger, spacing, count, spriteSize, spriteTemplate, Arrange)

private:
    void OnFirstFrame() override { Arrange(); }
};

}  // namespace game
