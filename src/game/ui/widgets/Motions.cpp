/*
 * Small effects that share no state. Some start endless tweens, some advance by frame or in a
 * timed routine, and ScrollImage also builds its own corners from the offset that its OnFrame
 * moves along. ParticleScale alone acts only when called.
 */
#include "game/ui/widgets/Motions.h"

#include "engine/draw/LineRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

using engine::LoopKind;

void ScrollViewArrow::OnEnabled() {
    if (!arrow || !scrollView) return;
    // Taken before the tween starts; OnDisabled puts the arrow back here, so that the next
    // enabling does not take a place in mid-swing for the origin.
    originPosition = arrow->AnchoredPosition();
    arrow->Owner().SetActive(false);
    arrowTween = engine::SlideTo(*arrow, originPosition - engine::Vec2(0, 5), 0.5).SetLoops(-1, LoopKind::Yoyo);
    scrollView->ScrollTo(engine::Vec2(0));
}

// Asked every frame: a list also gets more to show by growing, not only by moving.
void ScrollViewArrow::OnFrame() {
    if (!arrow || !scrollView || !scrollView->Active()) return;
    // The limit is a little below 1, so that the arrow also goes when the list rests just short of
    // its end.
    arrow->Owner().SetActive(scrollView->Room().y > 0 && scrollView->Part().y < 0.99f);
}

void ScrollViewArrow::OnDisabled() {
    arrowTween.Kill();
    if (arrow) arrow->SetAnchoredPosition(originPosition);
}

void CircleEffect::OnFirstFrame() {
    if (!handIcon) return;
    handIcon->color.a = 0;
    // The pulse waits for the fade-in to complete, as both change the same alpha: 2.5 seconds of
    // delay, 0.5 of fading in, then to and fro between 1 and 0.2.
    engine::FadeTo(*handIcon, 1, 0.5)
        .SetDelay(2.5)
        .OnComplete({*this, [this] { engine::FadeTo(*handIcon, 0.2f, duration).SetLoops(-1, LoopKind::Yoyo); }});
}

engine::Routine StepSpinningTransform::Spin() const {
    while (_steps > 0) {
        co_await engine::Seconds(_secondsPerStep);
        // Ten steps make -36 degrees each when clockwise.
        const float step = (_clockwise ? -360.0f : 360.0f) / static_cast<float>(_steps);
        Owner().SetLocalAngles(Owner().LocalAngles() + engine::Vec3(0, 0, step));
    }
}

void FloatingObject::OnFirstFrame() {
    _moveTween = engine::MoveLocalYTo(Owner(), Owner().LocalPosition().y + moveDistance, duration)
                     .SetEase(easeType)
                     .SetLoops(-1, LoopKind::Yoyo);
}

void ScrollImage::OnFrame() {
    const float seconds = engine::TheClock().delta;
    pause_ -= seconds;
    if (pause_ > 0) return;
    offsetPercent += speed * seconds;
    if (offsetPercent >= min && offsetPercent <= max) return;
    // A pass with positive speed starts again at min, one with negative speed at max; the picture
    // then stays there for delayTime.
    offsetPercent = offsetPercent > max ? min : max;
    pause_ = delayTime;
}

const engine::Texture* ScrollImage::Picture() const { return sprite ? sprite->GetTexture() : nullptr; }

void ScrollImage::Fill(std::vector<engine::Vertex>& corners) const {
    if (!sprite) return;
    const engine::Rect box = Box().Area(), uv = sprite->Uv();
    const float width = box.height / sprite->Size().y * sprite->Size().x, start = box.x + box.width * offsetPercent;
    // The picture is cut at the box, not squeezed. With a box from 0 to 100, a picture 40 wide and
    // offsetPercent -0.2, start is -20, so the part from 0 to 20 is drawn and its texture begins
    // halfway across the sprite.
    const float left = std::max(start, box.x), right = std::min(start + width, box.Right());
    if (left >= right) return;
    const auto add = [&](float x, float y, float v) {
        corners.push_back({{x, y, 0}, {uv.x + uv.width * (x - start) / width, v}, color});
    };
    add(left, box.y, uv.y);
    add(right, box.y, uv.y);
    add(right, box.Top(), uv.Top());
    add(left, box.Top(), uv.Top());
}

engine::Routine ParticlePlayBox::Play() {
    if (!particle) particle = Owner().Get<engine::Particles>();
    if (!particle) co_return;
    particle->Play();
    co_await engine::Seconds(particle->duration);
    Owner().SetActive(false);
}

void ParticleScale::ScaleTrailRenderers(float scaleFactor) const {
    // Multiplies the present widths, so calls add up: 2 and then 0.5 give the first widths again.
    for (engine::LineRenderer* trail : Owner().GetAllBelow<engine::LineRenderer>()) {
        trail->startWidth *= scaleFactor;
        trail->endWidth *= scaleFactor;
    }
}

}  // namespace game
