#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

// Holds the frame rate on a weak device by drawing smaller: the render scale falls step by step while frames are too
// long, and rises again when they are not.
class MobileDynamicResolution : public engine::Component {
public:
    bool _useNativeRefreshRate = true;
    int _targetFPS = 60;
    int _fpsScaleUpMargin = 5, _fpsScaleDownMargin = 5;  // frames a second below the target
    float _maxScale = 1, _minScale = 0.7f;
    int _minRawWidth = 720, _minRawHeight = 1280;  // in pixels, which the least scale keeps
    float _scaleStep = 0.05f;
    float _cooldown = 1;  // seconds between resolution changes
    int _frameSampleCount = 10;
    bool _showDebug = false;
    engine::Ref<engine::Label> _debugText;
    engine::Ref<engine::Entity> _debugRoot;

    void ApplyScale(float scale);
    DESCRIBED(MobileDynamicResolution, _useNativeRefreshRate, _targetFPS, _fpsScaleUpMargin, _fpsScaleDownMargin,
              _maxScale, _minScale, _minRawWidth, _minRawHeight, _scaleStep, _cooldown, _frameSampleCount, _showDebug,
              _debugText, _debugRoot, ApplyScale)

private:
    void OnCreated() override;
    void OnFrame() override;
    void UpdateDynamicResolution();
    float GetAverageFrameTime() const;
    void UpdateDebugUI();

    float _currentScale = 1;
    double _lastScaleChangeTime = 0;
    std::vector<float> _frameTimes;  // a ring, in seconds; 0 is an empty slot
    std::size_t _frameIndex = 0;
    double busyBefore_ = 0;  // milliseconds, for the debug text
};

}  // namespace game
