#include "game/liveops/lavaquest/stage/LavaQuestShark.h"

#include "engine/motion/TweenValue.h"

namespace game {

using engine::Ease;
using engine::Vec2;

void LavaQuestShark::OnCreated() {
    if (_spriteRenderer) _originalScale = _spriteRenderer->Owner().LocalScale();
    PutAt(Vec2(Owner().Position()) - Vec2(0, _sinkDepth));
    SetShaderSubmerge(1);
    Surface(false);
}

void LavaQuestShark::PutAt(Vec2 place) { Owner().SetPosition({place, Owner().Position().z}); }

void LavaQuestShark::SetShaderSubmerge(float value) {
    _submerge = value;
    if (_spriteRenderer) LavaLine{_curvePower, _edgeSoftness}.Submerge(*_spriteRenderer, value);
}

engine::Tween LavaQuestShark::SubmergeTo(float value, double seconds) {
    return engine::TweenOf<float>(
        *this, [this] { return _submerge; }, [this](const float& part) { SetShaderSubmerge(part); }, value, seconds);
}

// Nothing of it is seen in the lava, nor are its rings.
void LavaQuestShark::Surface(bool isUp) const {
    if (_spriteRenderer) _spriteRenderer->SetEnabled(isUp);
    if (_ripple) _ripple->SetActive(isUp);
}

void LavaQuestShark::RiseUp(Vec2 targetPosition, float delay) {
    KillTweens();
    _isVisible = true;
    engine::Sequence rise;
    rise.Wait(delay).Call({*this, [this, targetPosition] {
                               PutAt(targetPosition - Vec2(0, _sinkDepth));
                               SetShaderSubmerge(1);
                               Surface(true);
                               PlaySplashEffect();
                           }});
    rise.Append(engine::MoveTo(Owner(), {targetPosition + Vec2(0, _riseHeight), Owner().Position().z}, _riseDuration)
                    .SetEase(_riseEase))
        .Join(SubmergeTo(0, 0.8 * _riseDuration).SetEase(Ease::OutQuad));
    if (_spriteRenderer) {
        rise.Join(engine::ScaleTo(_spriteRenderer->Owner(), _originalScale, _riseDuration)
                      .From(_originalScale * 0.8f)
                      .SetEase(Ease::OutBack));
    }
    rise.Call({this, &LavaQuestShark::StartIdleAnimation});
    _moveTween = rise.SetLife(*this);
}

void LavaQuestShark::StartIdleAnimation() {
    _idleTween.Kill();
    _idleTween = engine::MoveLocalYTo(Owner(), Owner().LocalPosition().y + _idleBobAmount, _idleBobDuration)
                     .SetEase(Ease::InOutSine)
                     .SetLoops(-1, engine::LoopKind::Yoyo);
}

void LavaQuestShark::SinkDown(Vec2 targetPosition, float delay) {
    KillTweens();
    _isVisible = false;
    engine::Sequence sink;
    sink.Wait(delay)
        .Append(engine::MoveTo(Owner(), {targetPosition - Vec2(0, _sinkDepth), Owner().Position().z}, _sinkDuration)
                    .SetEase(_sinkEase))
        .Join(SubmergeTo(1, _sinkDuration).SetEase(Ease::InQuad));
    if (_spriteRenderer) {
        sink.Join(
            engine::ScaleTo(_spriteRenderer->Owner(), _originalScale * 0.8f, _sinkDuration).SetEase(Ease::InQuad));
    }
    sink.Call({*this, [this] {
                   PlaySplashEffect();
                   Surface(false);
                   if (_spriteRenderer) _spriteRenderer->Owner().SetLocalScale(_originalScale);
               }});
    _moveTween = sink.SetLife(*this);
}

void LavaQuestShark::PlaySplashEffect() const {
    if (!_splashEffect) return;
    _splashEffect->SetActive(false);
    _splashEffect->SetActive(true);
}

void LavaQuestShark::KillTweens() {
    _moveTween.Kill();
    _idleTween.Kill();
}

}  // namespace game
