#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"

namespace game {

// A wobble that asks to be opened, for as long as its object is seen.
class GiftAnimation : public engine::Component {
public:
    float _delay = 0, _duration = 1.2f, _scaleStrength = 1.1f, _rotateAngle = 15;
    DESCRIBED(GiftAnimation, _delay, _duration, _scaleStrength, _rotateAngle)

private:
    void OnEnabled() override {
        using engine::Ease;
        engine::Entity& gift = Owner();
        gift.SetLocalScale(engine::Vec3(1));
        gift.SetLocalAngles(engine::Vec3(0));
        const double half = _duration / 2.0, start = _delay;
        const auto turn = [&gift](float degrees, double seconds) {
            return engine::TurnTo(gift, {0, 0, degrees}, seconds).SetEase(Ease::InOutQuad);
        };
        engine::Sequence wobble;
        wobble.Insert(start, engine::ScaleTo(gift, _scaleStrength, half).SetEase(Ease::InOutSine))
            .Insert(start + half, engine::ScaleTo(gift, 1, half).SetEase(Ease::InOutSine))
            .Insert(start, turn(_rotateAngle, half))
            .Insert(start + half, turn(-_rotateAngle, _duration))
            .Insert(start + half + _duration, turn(0, half));
        wobble_ = wobble.SetLoops(-1).SetLife(*this);
    }
    void OnDisabled() override { wobble_.Kill(); }
    engine::Tween wobble_;
};

}  // namespace game
