/*
 * Animates a cocoon's picture through its life in the pool. While _isMoving is set, OnFrame keeps
 * a pulse running; a hit swaps it for a squash and a knock, and a miss tosses the parent instead.
 * Destroy kills the picture's tweens and puts back the place and scale saved in OnCreated, so the
 * next use starts from the same state.
 */
#include "game/safemode/vellotap/notes/RapidNoteMovement.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"

namespace game::vellotap {

using engine::Ease;

void RapidNoteMovement::OnCreated() {
    _originalLocalPos = _visual->LocalPosition();
    _originalLocalScale = _visual->LocalScale();
}
void RapidNoteMovement::OnEnabled() {
    _visual->SetLocalScale(_originalLocalScale);
    _parent->SetLocalPosition({0, 0, 0});
}
void RapidNoteMovement::OnFrame() {
    // StartMove only sets the flag, so the pulse is started from here. Testing Active keeps a
    // second tween from being laid over the first on every frame.
    if (!_isMoving) StopPulse();
    else if (!_pulseTween.Active()) StartPulse();
}

void RapidNoteMovement::StartPulse() {
    const float scale = engine::TheRandom().Float(1.08f, 1.15f), seconds = engine::TheRandom().Float(0.25f, 0.4f);
    _visual->SetLocalScale({1, 1, 1});
    // Endless there and back, so the scale swings between 1 and its random peak until StopPulse
    // kills the tween.
    _pulseTween = engine::ScaleTo(*_visual, {scale, scale, 1}, seconds)
                      .SetEase(Ease::InOutSine)
                      .SetLoops(-1, engine::LoopKind::Yoyo);
}
void RapidNoteMovement::StopPulse() {
    if (!_pulseTween.Active()) return;
    _pulseTween.Kill();
    _visual->SetLocalScale({1, 1, 1});
}

void RapidNoteMovement::OnHit() {
    NoteBaseMovement::OnHit();
    StopPulse();
    // StopPulse ends only the pulse; this also clears the punch and knock of an earlier blow. The
    // scale is then reset, so that the new punch does not build on a half-finished one.
    engine::TheTweens().Kill(*_visual);
    _visual->SetLocalScale(_originalLocalScale);
    engine::PunchScale(*_visual, {0.3f, -0.4f, 0}, 0.3, 3, 0.5f)
        .OnComplete({*this, [this] { engine::ScaleTo(*_visual, 0.0f, 0.2).SetEase(Ease::InBack); }});
    KnockBack();
    if (_particleEffect) _particleEffect->OnHit();
}
void RapidNoteMovement::KnockBack() {
    const engine::Vec3 place = _visual->Position();
    engine::MoveTo(*_visual, {place.x, -1.5f, place.z}, 0.3).SetEase(Ease::OutBack);
}

void RapidNoteMovement::Destroy() {
    NoteBaseMovement::Destroy();
    StopPulse();
    engine::TheTweens().Kill(*_visual);
    // Restored after the kill, since a tween still running would write over these values.
    _visual->SetLocalPosition(_originalLocalPos);
    _visual->SetLocalScale(_originalLocalScale);
}

void RapidNoteMovement::MissRapidNote(engine::Delegate<void()> onComplete) {
    engine::TheTweens().Kill(*_parent);
    const engine::Vec3 scale = _visual->LocalScale();
    engine::Sequence fall;
    // Over half a second the parent hops while the picture is squashed to a height of 0.3 in the
    // first quarter second and stretched to 1 in the next.
    fall.Append(engine::PunchPosition(*_parent, {0, 2.5f, 0}, 0.5, 1, 0.4f).SetEase(Ease::OutQuad))
        .Join(engine::ScaleTo(*_visual, {scale.x, 0.3f, scale.z}, 0.25).SetEase(Ease::InOutQuad))
        .Insert(0.25, engine::ScaleTo(*_visual, {scale.x, 1, scale.z}, 0.25).SetEase(Ease::OutBack));
    fall.SetTarget(*this);
    if (onComplete) fall.OnComplete(std::move(onComplete));
}

}  // namespace game::vellotap
