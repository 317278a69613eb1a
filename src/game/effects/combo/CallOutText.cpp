/*
 * Fills in a call-out's sprite or particles, bonus and words, then plays it as a slide with a fade
 * on top. The caller sets the content first and calls PlayAnimation last, which rewinds position
 * and alpha before starting both. The slide is a tween and the fade a routine; both take their
 * timing from effectDuration, so they end together.
 */
#include "game/effects/combo/CallOutText.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr const char* KEY_COLOR = "_Color";

void SetTextAlpha(const engine::Ref<engine::TextRenderer>& text, float alpha) {
    if (!text) return;
    text->style.color.a = text->style.outline.color.a = alpha;
    text->SetEnabled(alpha > 0);
}

}  // namespace

void CallOutText::OnCreated() {
    if (!_countComboText) _countComboText = Owner().GetBelow<engine::TextRenderer>(engine::Inactive::Include);
    _spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    SetAlpha(0);
}

void CallOutText::SetAlpha(float alpha) const {
    SetTextAlpha(_countComboText, alpha);
    SetTextAlpha(_wordsText, alpha);
    if (!_spriteRenderer) return;
    // A material with this color takes the alpha there and the sprite's own color stays untouched.
    // Reading the color back first keeps its red, green and blue.
    if (_spriteRenderer->material && _spriteRenderer->material->Has(KEY_COLOR)) {
        engine::Material& own = _spriteRenderer->OwnMaterial();
        own.Set(KEY_COLOR, own.GetColor(KEY_COLOR).WithAlpha(alpha));
    } else {
        _spriteRenderer->color.a = alpha;
    }
}

void CallOutText::SetBonus(int bonusPoint) const {
    if (!_countComboText) return;
    Show(_countComboText, bonusPoint != 0);
    _countComboText->text = "+" + std::to_string(bonusPoint);
}

void CallOutText::SetWords(const std::string& key) const {
    if (_wordsText) _wordsText->text = key.empty() ? "" : LocalizationData::Get(key);
}

void CallOutText::SetCombo(engine::Ref<engine::Sprite> sprite, int bonusPoint) {
    if (_spriteRenderer) _spriteRenderer->sprite = sprite;
    SetBonus(bonusPoint);
}

void CallOutText::SetComboParticle(engine::Ref<engine::Particles> particle, int bonusPoint) {
    // Without a particle nothing changes, not even the bonus. Otherwise the old particles are
    // cleared before the reference to them is replaced.
    if (!particle) return;
    StopAndClear(currentActiveParticle);
    currentActiveParticle = particle;
    SetBonus(bonusPoint);
}

void CallOutText::PlayAnimation() {
    Owner().SetLocalPosition(startPos);
    SetAlpha(0);
    // A replay may come while the last slide still runs, and two sequences would pull at the same
    // x.
    moveSeq.Kill();
    // The parts add up to effectDuration: at 1 second it arrives at 0.4, rests until 0.8 and is
    // gone at 1. Only x moves; y and z stay at startPos.
    moveSeq = engine::Sequence()
                  .Append(engine::MoveLocalXTo(Owner(), 0, 0.4f * effectDuration).SetEase(engine::Ease::OutExpo))
                  .Wait(0.4f * effectDuration)
                  .Append(engine::MoveLocalXTo(Owner(), endPos.x, 0.2f * effectDuration).SetEase(engine::Ease::InExpo));
    fadeRoutine.End();
    fadeRoutine = Start(FadeInAndOut());
    if (currentActiveParticle) currentActiveParticle->Restart();
}

engine::Routine CallOutText::FadeInAndOut() {
    co_await Fade(0, 1, 0.15f * effectDuration);
    co_await engine::Seconds(0.7f * effectDuration);
    co_await Fade(1, 0, 0.15f * effectDuration);
}

engine::Routine CallOutText::Fade(float from, float to, float seconds) {
    // Starting at one frame's delta makes the first step visible at once. A length of zero skips
    // the loop, and with it the division.
    for (float t = engine::TheClock().delta; t < seconds; t += engine::TheClock().delta) {
        SetAlpha(engine::Mix(from, to, t / seconds));
        co_await engine::NextFrame();
    }
    // The loop stops short of the end, so the exact final alpha is set here.
    SetAlpha(to);
}

}  // namespace game
