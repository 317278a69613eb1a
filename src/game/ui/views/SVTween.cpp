#include "game/ui/views/SVTween.h"

#include "engine/time/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"

namespace game {

float SVTween::Ease(TweenType type, float t) {
    constexpr float kSwing = 1.6775f;
    const float twice = 2 * t, back = twice - 2;
    switch (type) {
        case TweenType::EaseIn: return t * t;
        case TweenType::EaseOut: return t * (2 - t);
        case TweenType::BackEaseInOut:
            if (twice < 1) return 0.5f * twice * twice * ((kSwing + 1) * twice - kSwing);
            return 0.5f * (back * back * ((kSwing + 1) * back + kSwing) + 2);
        case TweenType::Linear: break;
    }
    return t;
}

engine::Routine SVTween::Run(float duration, std::function<void(float)> action, float delay, TweenType easeType) {
    const engine::Clock& clock = engine::TheClock();
    const double start = clock.time + delay;
    while (clock.time < start) co_await engine::NextFrame();
    bool started = false;
    for (; clock.time < start + duration; co_await engine::NextFrame()) {
        action(std::exchange(started, true) ? Ease(easeType, static_cast<float>(clock.time - start) / duration) : 0);
    }
    if (!started) action(0);
    action(1);
}

engine::Routine SVTween::Anchor(engine::Ref<engine::RectBox> box, float duration, engine::Vec2 delta, engine::Vec2 from,
                                engine::Vec2 to, TweenType easeType) {
    const auto move = [=](float part) {
        const engine::Vec2 low = from + (to - from) * part;
        if (box) box->SetAnchors(low, low + delta);
    };
    co_await Run(duration, move, 0, easeType);
}
engine::Routine SVTween::Scale(engine::Ref<engine::RectBox> box, float duration, engine::Vec3 from, engine::Vec3 to,
                               TweenType easeType) {
    const auto grow = [=](float part) {
        if (box) box->Owner().SetLocalScale(from + (to - from) * part);
    };
    co_await Run(duration, grow, 0, easeType);
}
engine::Routine SVTween::Position(engine::Ref<engine::Entity> object, float duration, engine::Vec3 from,
                                  engine::Vec3 to) {
    const auto move = [=](float part) {
        if (object) object->SetLocalPosition(from + (to - from) * part);
    };
    co_await Run(duration, move);
}
engine::Routine SVTween::CanvasAlpha(engine::Ref<engine::CanvasGroup> group, float duration, float from, float to) {
    const auto fade = [=](float part) {
        if (group) group->alpha = from + (to - from) * part;
    };
    co_await Run(duration, fade);
}

}  // namespace game
