#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class BarVisual;

// A row of bars at the perfect line that jumps wherever the player taps, as a wave or a random spread.
class SimpleEqualizerController : public Listener, public Injected<SimpleEqualizerController> {
public:
    float _yOffsetFromPerfectLine = -1;  // in tile heights
    engine::Ref<engine::Entity> _barPrefab;
    int _numberOfBars = 30;  // twice as many on a tablet
    float _barSpacing = 1;
    bool _isWaveEffect = true;
    float _maxHeight = 2.5f, _minHeight = 0.5f;
    int _waveRange = 10;
    float _waveDelayStep = 0.05f, _waveHeightFalloff = 0.2f;
    int _spreadRange = 5;
    float _maxRandomDelay = 0.15f, _falloffFactor = 0.5f;
    float _idleTimeBeforeFade = 1.5f, _fadeSpeed = 3;
    float _tapAreaMultiplier = 1.5f;  // tile heights from the line within which a tap beside the tiles counts
    bool _followsFeature = false;     // the flag TapBarVisualizer switches it and shapes its wave

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    void AlignToPerfectLine();
    void TriggerVFX(engine::Vec3 hitWorldPos);
    int BarAt(engine::Vec3 position) const;
    DESCRIBED(SimpleEqualizerController, _yOffsetFromPerfectLine, _barPrefab, _numberOfBars, _barSpacing, _isWaveEffect,
              _maxHeight, _minHeight, _waveRange, _waveDelayStep, _waveHeightFalloff, _spreadRange, _maxRandomDelay,
              _falloffFactor, _idleTimeBeforeFade, _fadeSpeed, _tapAreaMultiplier, _followsFeature)

private:
    struct Bounce {
        double due;
        int bar;
        float height;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override { AlignToPerfectLine(); }
    void OnFrame() override;
    bool TakeFeature();
    void OnBackgroundTapped(engine::Vec3 position);
    void Plan(int bar, float delay, float height);
    float HalfWidth() const { return _barSpacing * static_cast<float>(_numberOfBars - 1) / 2; }

    SignalBus* _signalBus = nullptr;
    std::vector<engine::Ref<BarVisual>> bars_;
    std::vector<Bounce> pending_;
    float sinceTap_ = 999, alpha_ = 0, idleAlpha_ = 0;
};

}  // namespace game
