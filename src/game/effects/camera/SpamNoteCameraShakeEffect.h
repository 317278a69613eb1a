/*
 * Declares a listener that answers two signals, one for zooming and one for shaking. Its tuning
 * values sit apart from its private state: one camera reference, two tweens, a stored orthographic
 * size and two flags, which outlive any single handler call. Construct only stores the bus, while
 * the enabled, late-frame and disabled hooks tie the rest to the component's life.
 */
#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/tiles/TileSignals.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

class TileSpam;

// Punches the camera in at each tap on the spam tile beside it, and shakes it back to rest when the tile bursts.
class SpamNoteCameraShakeEffect : public Listener, public Injected<SpamNoteCameraShakeEffect> {
public:
    engine::Ref<TileSpam> _spamNoteBehaviourScript;
    float _orthographicZoomAmount = 2, _zoomTransitionDuration = 0.1f, _zoomDecaySpeed = 1, _shakeDuration = 0.1f;
    engine::Vec3 _directionalShakeStrength{0.5f, 0.5f, 0}, _cameraFollowMovementFraction{0.5f, 0.3f, 0};
    engine::Ease _shakeEase = engine::Ease::OutQuad, _cameraFollowEase = engine::Ease::OutSine;

    // Keeps a plain pointer and subscribes to nothing here. The component does not own the bus, so
    // the bus must stay alive for as long as it is used.
    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(SpamNoteCameraShakeEffect, _spamNoteBehaviourScript, _orthographicZoomAmount, _zoomTransitionDuration,
              _zoomDecaySpeed, _shakeDuration, _directionalShakeStrength, _cameraFollowMovementFraction, _shakeEase,
              _cameraFollowEase)

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void OnZoom(const SpamNoteCameraZoomSignal& signal);
    void OnShake(const SpamNoteCameraShakeSignal&);
    void Rest();

    SignalBus* _signalBus = nullptr;
    engine::Ref<engine::Camera> _camera;
    engine::Tween _cameraFollowTween, shake_;
    float _originalOrthographicSize = 0;
    bool _isZoomedIn = false, isLeaning_ = false;
};

}  // namespace game
