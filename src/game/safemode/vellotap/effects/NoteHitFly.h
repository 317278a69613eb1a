#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace game::vellotap {

// A note that was hit flies off the screen in a bow, spinning. It moves without tweens: there is one for every hit.
class NoteHitFly final : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Camera> _cam;  // the main camera when none is set
    float arcHeight = 0.6f;            // of the bow's middle, above its higher end
    float sideExitMargin = 0.4f, yPadding = 0.15f;
    engine::Vec2 durationRange{0.65f, 1}, spinDegrees{720, 1440};
    float startPunch = 0.14f, fadeStartDelay = 0.1f, fadeOutTime = 0.3f;
    float apexForwardBias = 0.2f, wobble = 0.2f;
    int samplesPerSec = 60;

    void OnHit(engine::Vec2 start, const NoteData& noteData, engine::Ref<engine::Sprite> sprite);
    DESCRIBED(NoteHitFly, _spriteRenderer, _cam, arcHeight, sideExitMargin, yPadding, durationRange, spinDegrees,
              startPunch, fadeStartDelay, fadeOutTime, apexForwardBias, wobble, samplesPerSec)

private:
    void OnEnabled() override { ResetLook(); }
    void OnFrame() override;
    void ResetLook();
    void Return();
    engine::Camera* Cam() const { return _cam ? _cam.Get() : engine::Camera::Main(); }

    bool isFlying_ = false;
    float time_ = 0, duration_ = 1, spin_ = 0;
    engine::Vec2 start_{0}, control_{0}, end_{0};
};

}  // namespace game::vellotap
