#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/TileSignals.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

// Drives the size of the play camera: zooms in while held tiles ask for it, and shakes the size meanwhile. Zooms nest;
// a shake runs beside a zoom and is seen only during one.
class CameraOrthographicSizeShaker : public Listener, public Injected<CameraOrthographicSizeShaker> {
public:
    engine::Ref<engine::Camera> _camera;
    float _intensity = 0.2f, _duration = 0.2f;  // the flag's go before these
    engine::Ease _ease = engine::Ease::OutQuad;
    float _overshoot = 1.70158f, _period = 0;

    void Construct(SignalBus* signalBus, IThemeManager* themeManager);
    void StartShaking() { StartShakingWithCustomParams(_intensity, _duration); }
    void StartShakingWithCustomParams(float intensity, float duration);
    void OnStartZoom(const StartCameraZoomSignal& signal);
    void OnStopZoom(const StopCameraZoomSignal& signal);
    DESCRIBED(CameraOrthographicSizeShaker, _camera, _intensity, _duration, _ease, _overshoot, _period, StartShaking)

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    bool Reacts() const;
    void OnMoodChange(const Message& message);
    void OnAllLaneStrongHit(const Message&);
    void OnStreakMilestone();
    void EndZoom();
    engine::Tween Drive(float& value, float end, float seconds);

    SignalBus* _signalBus = nullptr;
    engine::Ref<IThemeManager> _themeManager;
    engine::Tween _shakeTween, _zoomTween;
    std::optional<float> _originalOrthographicSize;  // while a zoom is active
    float _currentBaseSize = 0, _currentShakeOffset = 0;
    int _zoomCounter = 0;
};

}  // namespace game
