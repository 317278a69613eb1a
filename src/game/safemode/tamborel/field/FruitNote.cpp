/*
 * Flies one fruit to its lane and reports when it is tapped. Move starts the growth, spin, ring
 * and jump; during the jump Follow samples positions and, late in the flight, fixes a speed. Land
 * then uses the last step and that speed to send an untapped fruit straight on, or hits it itself
 * in automatic play. Taps, Hit and automatic play all end in OnHit, which reads the note given to
 * Init.
 */
#include "game/safemode/tamborel/field/FruitNote.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/time/Clock.h"
#include "game/safemode/tamborel/effects/FruitTapEffectController.h"
#include "game/safemode/tamborel/field/CameraView.h"
#include "game/safemode/tamborel/play/GameplayController.h"

namespace game::tamborel {

void FruitNote::Move(engine::Vec3 targetPosition, float timeToTarget, float jumpHeight) {
    engine::Entity& picture = _renderer->Owner();
    const engine::Vec3 scale = picture.LocalScale();
    // The template's scale has to be read before this line, as it is the size the fruit grows back
    // to.
    picture.SetLocalScale(engine::Vec3(0.7f));
    engine::ScaleTo(picture, scale, timeToTarget).SetEase(_initialScaleEase);
    const auto degrees = static_cast<float>(engine::TheRandom().Int(-45, 45));
    engine::TurnBy(picture, {0, 0, degrees}, 0.5)
        .SetEase(engine::Ease::Linear)
        .SetLoops(-1, engine::LoopKind::Incremental);
    Start(ShowIndicator(timeToTarget));
    last_ = beforeLast_ = Owner().Position();
    engine::JumpTo(Owner(), targetPosition, jumpHeight, 1, timeToTarget)
        .SetEase(_jumpEase)
        .OnUpdate({*this, [this, timeToTarget] { Follow(timeToTarget); }})
        .OnComplete({this, &FruitNote::Land});
}

// Remembers how fast it comes down.
void FruitNote::Follow(float timeToTarget) {
    constexpr float kUsualFrame = 0.02f, kAlmostThere = 0.8f, kFastest = 1000;
    // A frame without elapsed time counts as 0.02 seconds, which keeps the division below from
    // dividing by zero.
    const float delta = engine::TheClock().delta > 0 ? engine::TheClock().delta : kUsualFrame;
    flown_ += delta;
    beforeLast_ = std::exchange(last_, Owner().Position());
    // The speed is taken once, at the first update past 80 percent of the flight: for a flight of
    // 1.5 seconds, from 1.2 seconds on.
    if (terminalSpeed_ > 0 || flown_ < kAlmostThere * timeToTarget) return;
    terminalSpeed_ = glm::distance(last_, beforeLast_) / delta;
    // Two equal positions give speed 0, which Land would take as not measured and destroy the
    // fruit at once.
    if (terminalSpeed_ <= 0) terminalSpeed_ = kFastest;
}

void FruitNote::Land() {
    const GameplayController* play = GameplayController::Instance();
    if (play && play->AutoPlay()) return OnHit();
    const engine::Vec3 step = last_ - beforeLast_;
    // A step of no length can't be normalized. The fruit then stays where it is until the move
    // below ends and destroys it.
    const engine::Vec3 way = glm::length(step) < 0.00001f ? engine::Vec3(0) : glm::normalize(step);
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera || terminalSpeed_ <= 0) return engine::Destroy(Owner());
    const CameraView view(*camera);
    // Height plus width is at least the diagonal, so the way leads out of view from any point in
    // it. A view of 10 by 6 gives 16 units, which at speed 8 take 2 seconds.
    const float distance = view.height + view.width;
    engine::MoveTo(Owner(), Owner().Position() + way * distance, distance / terminalSpeed_)
        .SetEase(engine::Ease::Linear)
        .OnComplete({*this, [this] { engine::Destroy(Owner()); }});
}

// The ring begins far out and closes on the fruit as it lands.
engine::Routine FruitNote::ShowIndicator(float moveDuration) {
    if (!_particleSystem) co_return;
    constexpr float kLinger = 0.25f;
    // With a flight of 2 seconds and _showIndicatorAt 0.5, the ring waits 1 second and closes for
    // 1. Its particles live 1.25 seconds, so they are still there when the fruit lands.
    const float delay = moveDuration * _showIndicatorAt, duration = moveDuration - delay;
    const float radius = _particleSystem->shape.radius * 0.7f;
    co_await engine::Seconds(delay);
    _particleSystem->start.life = duration + kLinger;
    _particleSystem->Play();
    _particleSystem->radial = -radius / (duration + kLinger);
    co_await engine::Seconds(duration);
    _particleSystem->radial = 0;
}

// One tap hits all fruit below it.
void FruitNote::OnPointerDown(const engine::PointerEvent& event) {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return OnHit();
    const engine::Vec2 place(camera->ScreenToWorld(engine::Vec3(event.press.screen, 0)));
    // Collected before anything is hit, because OnHit destroys fruit and its listeners may do
    // more; each reference is checked again before use.
    std::vector<engine::Ref<FruitNote>> hit;
    for (const engine::Collider* collider : engine::TheSpace().At(place)) {
        if (auto* fruit = collider->Owner().Get<FruitNote>()) hit.emplace_back(*fruit);
    }
    for (const engine::Ref<FruitNote>& fruit : hit) {
        if (fruit) fruit->OnHit();
    }
}

void FruitNote::OnHit() {
    GameplayController* play = GameplayController::Instance();
    // The order matters: isHit_ is set only while a song is playing, so an earlier tap doesn't use
    // the fruit up, and a second one finds it set and returns.
    if (!play || !play->IsPlaying() || std::exchange(isHit_, true)) return;  // what is left of a song counts no more
    play->PlaySound(_hitSFX);
    if (_canShakeCamera) play->ShakeCamera();
    if (play->_tapEffectController) play->_tapEffectController->juice = _juice;
    // Negative is early, positive late. A note with TimeAppear 10 and a travel time of 2 is due at
    // 12, so a tap at 12.5 reports 0.5.
    OnHitEvent(play->ElapsedTime() - (_noteData->TimeAppear + play->NoteTravelTime()), Owner().Position());
    engine::Destroy(Owner());
}

}  // namespace game::tamborel
