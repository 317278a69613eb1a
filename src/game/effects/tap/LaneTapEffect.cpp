/*
 * Fades a lane's bar and its two borders through one level, which Light writes to scale, opacity
 * and visibility together. PlayEffect and StopEffect start tweens that read that level back and
 * feed each new value to Light. SetSize changes only the layout, so it works at any level.
 */
#include "game/effects/tap/LaneTapEffect.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"

namespace game {
namespace {

constexpr float kBarHeight = 10, kBarOpacity = 0.15f, kBorderInset = 0.03f;

constexpr double kHoldSeconds = 0.2;

}  // namespace

void LaneTapEffect::Light(float level) {
    level_ = level;
    TovHelpers::SetLocalScaleY(_mainSpriteRenderer->Owner(), kBarHeight * level);
    _mainSpriteRenderer->color.a = kBarOpacity * level;
    _mainSpriteRenderer->SetEnabled(level > 0);
    for (const auto& border : {_leftBorder, _rightBorder}) {
        auto* sprite = border->Get<engine::SpriteRenderer>();
        TovHelpers::SetLocalScaleX(*border, _scaleXBorder * level);
        sprite->color.a = _opacityBorder * level;
        sprite->SetEnabled(level > 0);
    }
}

engine::Tween LaneTapEffect::LightTo(float level) {
    return engine::TweenOf<float>(
        *this, [this] { return level_; }, [this](const float& now) { Light(now); }, level, _timeEffect);
}

void LaneTapEffect::PlayEffect() { LightTo(1).SetEase(engine::Ease::InBounce); }

// With the default fade of 0.1 seconds, a rise started at the same moment is over before this fall
// begins at 0.2.
void LaneTapEffect::StopEffect() { LightTo(0).SetDelay(kHoldSeconds); }

void LaneTapEffect::SetYPosition(float y) const { TovHelpers::SetY(Owner(), y); }

void LaneTapEffect::SetSize(float sizeX) const {
    _mainSpriteRenderer->size.x = sizeX;
    // For a width of 1 the borders stand at -0.47 and 0.47.
    _leftBorder->SetLocalPosition({kBorderInset - sizeX / 2, 0, 0});
    _rightBorder->SetLocalPosition({sizeX / 2 - kBorderInset, 0, 0});
}

}  // namespace game
