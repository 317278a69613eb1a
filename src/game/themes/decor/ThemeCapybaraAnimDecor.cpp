#include "game/themes/decor/ThemeCapybaraAnimDecor.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void ThemeCapybaraAnimDecor::OnCreated() { _originalScale = figure->Owner().LocalScale(); }

void ThemeCapybaraAnimDecor::Play() {
    Rest();
    SetEnabledIfNotNull(_lightEffect, true);
    bounce_ = engine::ScaleTo(figure->Owner(), _originalScale * bounce, 1 / frameRate)
                  .SetLoops(loops_ ? -1 : 2, engine::LoopKind::Yoyo)
                  .OnComplete({*this, [this] { SetEnabledIfNotNull(_lightEffect, false); }});
    if (!frames.empty()) flipping_ = Start(Flip());
}

engine::Routine ThemeCapybaraAnimDecor::Flip() {
    do {
        for (std::size_t i = 0; i < frames.size(); ++i) {
            figure->sprite = frames[i];
            co_await engine::Seconds(1 / frameRate);
        }
    } while (loops_);
}

void ThemeCapybaraAnimDecor::SetLoop(bool loop) {
    loops_ = loop;
    Play();
}

void ThemeCapybaraAnimDecor::Stop() {
    loops_ = false;
    Rest();
}

void ThemeCapybaraAnimDecor::Rest() {
    bounce_.Kill();
    if (flipping_.run) flipping_.End();
    figure->Owner().SetLocalScale(_originalScale);
    if (!frames.empty()) figure->sprite = frames.front();
    SetEnabledIfNotNull(_lightEffect, false);
}

void ThemeCapybaraAnimDecor::SetLightEffectColor(engine::Color color) const {
    if (_lightEffect) _lightEffect->color = color;
}

}  // namespace game
