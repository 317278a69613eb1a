#include "game/liveops/lavaquest/widgets/FloatingAnimation.h"

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"

namespace game {

void FloatingAnimation::OnEnabled() {
    _originalPosition = Owner().LocalPosition();
    if (_playOnEnable) Play();
}

void FloatingAnimation::Play() {
    Stop();
    engine::Random& chance = engine::TheRandom();
    const auto vary = [&](float value) { return value * chance.Float(1 - _randomRange, 1 + _randomRange); };
    const float height = vary(_floatHeight), floatTime = vary(_floatDuration);
    const float angle = vary(_rotateAngle), turnTime = vary(_rotateDuration);
    const auto begin = [&](engine::Tween tween) {
        tween.SetEase(engine::Ease::InOutSine).SetLoops(-1, engine::LoopKind::Yoyo);
        tween.GoTo(chance.Float(0, floatTime), true);  // so that several are not in step
        return tween;
    };
    _float = begin(engine::MoveLocalYTo(Owner(), _originalPosition.y + height, floatTime / 2));
    if (angle == 0) return;
    _turn = begin(engine::TweenOf<float>(
        *this, [angle] { return -angle; }, [this](const float& now) { Owner().SetLocalAngles({0, 0, now}); }, angle,
        turnTime / 2));
}

void FloatingAnimation::Stop() {
    if (!_float.Active()) return;
    _float.Kill();
    _turn.Kill();
    Owner().SetLocalPosition(_originalPosition);
    Owner().SetLocalAngles({0, 0, 0});
}

}  // namespace game
