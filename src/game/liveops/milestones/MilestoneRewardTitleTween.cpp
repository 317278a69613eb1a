#include "engine/motion/TweenValue.h"
#include "engine/ui/UiTweens.h"

namespace game {

// Lets the moth and the gifts of the lanterns' popup hover.
class MilestoneRewardTitleTween : public engine::Component {
public:
    struct AnimSettings {
        engine::Ref<engine::RectBox> target;
        float moveAmount = 15, rotateAmount = 5, scaleAmount = 1.15f;
        float duration = 1.2f, delay = 0;
        DESCRIBED(AnimSettings, target, moveAmount, rotateAmount, scaleAmount, duration, delay)
    };
    AnimSettings _mascotSettings, _leftGiftSettings, _rightGiftSettings;
    engine::Ease _moveEase = engine::Ease::InOutSine, _scaleEase = engine::Ease::OutBack;
    DESCRIBED(MilestoneRewardTitleTween, _mascotSettings, _leftGiftSettings, _rightGiftSettings, _moveEase, _scaleEase)

private:
    void OnFirstFrame() override {
        if (Rise(_mascotSettings)) {
            const AnimSettings& mascot = _mascotSettings;
            Swing(engine::TurnTo(mascot.target->Owner(), {0, 0, mascot.rotateAmount}, mascot.duration * 1.2), _moveEase,
                  mascot);
        }
        for (const AnimSettings* gift : {&_leftGiftSettings, &_rightGiftSettings}) {
            if (!Rise(*gift)) continue;
            Swing(
                engine::ScaleTo(gift->target->Owner(), {gift->scaleAmount, gift->scaleAmount, 1}, gift->duration * 0.8),
                _scaleEase, *gift);
        }
    }
    void OnDestroyed() override {
        for (const AnimSettings* one : {&_mascotSettings, &_leftGiftSettings, &_rightGiftSettings}) {
            if (!one->target) continue;
            engine::TheTweens().Kill(*one->target);
            engine::TheTweens().Kill(one->target->Owner());
        }
    }
    bool Rise(const AnimSettings& one) const {
        if (!one.target) return false;
        const engine::Vec2 up = one.target->AnchoredPosition() + engine::Vec2(0, one.moveAmount);
        Swing(engine::SlideTo(*one.target, up, one.duration), _moveEase, one);
        return true;
    }
    static void Swing(engine::Tween tween, engine::Ease ease, const AnimSettings& settings) {
        tween.SetEase(ease).SetDelay(settings.delay).SetLoops(-1, engine::LoopKind::Yoyo);
    }
};

}  // namespace game
