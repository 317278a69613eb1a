#pragma once
#include "engine/motion/Curve.h"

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

}  // namespace game
