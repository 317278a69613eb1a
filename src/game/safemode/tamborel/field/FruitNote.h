#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/safemode/tamborel/chart/FruitNoteData.h"

namespace engine {
class Clip;
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game::tamborel {

// A fruit: leaps to its drum, lands there on the beat, and flies on if nobody taps it. A ring closes on it meanwhile.
class FruitNote : public engine::Component, public engine::IPointerDown {
public:
    engine::Ref<engine::SpriteRenderer> _renderer;
    engine::Ease _jumpEase = engine::Ease::Linear, _initialScaleEase = engine::Ease::OutQuad;
    engine::Ref<engine::Particles> _particleSystem;
    float _showIndicatorAt = 0.5f;  // the part of the flight after which the ring is seen
    engine::Ref<engine::Clip> _hitSFX;
    bool _canShakeCamera = false;
    engine::Color _juice;                           // colour of its splash
    engine::Event<float, engine::Vec3> OnHitEvent;  // seconds from its beat, and where it is

    void Init(NoteDataRef noteData) { _noteData = std::move(noteData); }
    const NoteDataRef& GetNoteData() const { return _noteData; }
    void Move(engine::Vec3 targetPosition, float timeToTarget, float jumpHeight);
    engine::Routine ShowIndicator(float moveDuration);
    void Hit() { OnHit(); }
    DESCRIBED(FruitNote, _renderer, _jumpEase, _initialScaleEase, _particleSystem, _showIndicatorAt, _hitSFX,
              _canShakeCamera, _juice)

protected:
    void OnPointerDown(const engine::PointerEvent& event) override;
    virtual void OnHit();

private:
    void Follow(float timeToTarget);
    void Land();

    NoteDataRef _noteData;
    engine::Vec3 last_{0}, beforeLast_{0};
    float flown_ = 0, terminalSpeed_ = 0;
    bool isHit_ = false;
};

}  // namespace game::tamborel
