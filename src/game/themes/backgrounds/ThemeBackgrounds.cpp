/*
 * Keeps pictures, effects and materials in step with the song's mood. Backgrounds derived from
 * ThemeBackground take the mood's number from the MoodChange message and swap their picture after
 * a delay or through a fade. The other two listeners take an index from the ChangeSprite message,
 * and since that tells only of changes, they read the present state once when they are created or
 * enabled. MoodChangeTransition subscribes to nothing itself and steps through its effects on
 * call.
 */
#include "game/themes/backgrounds/ThemeBackgrounds.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"

namespace game {

void ThemeBackground::Construct(SignalBus* signalBus) {
    _signalBus = signalBus;
    if (_signalBus) _signalBus->Subscribe<ReplaySignal>({this, &ThemeBackground::OnReplaySignal});
}

void ThemeBackground::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::MoodChange, {this, &ThemeBackground::OnMoodChangeMessageBus});
}

void ThemeBackground::OnMoodChangeMessageBus(const Message& message) {
    if (const int* mood = message.data.Find<int>()) OnMoodChange(*mood);
}

// The upper limit is size - 1, so with four pictures mood 7 gives 3; for an empty list the limit
// is -1 and the outer max lifts the result to 0.
int ThemeBackground::ValidateMoodIndex(int mood) const {
    return std::max(0, std::min(mood, static_cast<int>(_backgroundSprites.size()) - 1));
}

engine::Sprite* ThemeBackground::SpriteOf(int mood) const {
    if (_backgroundSprites.empty()) return nullptr;
    return _backgroundSprites[static_cast<std::size_t>(ValidateMoodIndex(mood))].Get();
}

void DefaultThemeBackground::OnMoodChange(int mood) { StartStep(Change(mood)); }

engine::Routine DefaultThemeBackground::Change(int mood) {
    co_await engine::Seconds(_transitionDelay);
    // The picture is looked up after the wait; an empty list gives null, which is then assigned to
    // the renderer.
    if (_backgroundRenderer) _backgroundRenderer->sprite = SpriteOf(mood);
}

// A round begins by announcing its first mood, which is already shown.
void StarTransitionThemeBackground::OnMoodChange(int mood) {
    if (++_moodChangeCount > 1) TransitionToNextBackground(SpriteOf(mood));
}

void StarTransitionThemeBackground::TransitionToNextBackground(engine::Sprite* sprite) {
    // The completion handler reads _nextBG, so the old fade is ended while that still holds its
    // own picture.
    if (_uiFXTweener.Playing()) _uiFXTweener.Kill(true);
    _nextBG->sprite = sprite;
    _uiFXTweener = engine::TweenOf<float>(
                       *this, [] { return 0.0f; }, [this](float rate) { SetRate(rate); }, 1, seconds)
                       .OnComplete({this, &StarTransitionThemeBackground::OnTransitionEffectComplete});
}

void StarTransitionThemeBackground::OnTransitionEffectComplete() {
    SetRate(0);
    _currentBG->sprite = _nextBG->sprite;
}

void StarTransitionThemeBackground::SetRate(float rate) const {
    // At rate 0.25 the fallback gives alpha 0.75; it lets an image without a material fade plainly
    // over the one behind.
    if (_currentBG->material) _currentBG->values.Set(rateProperty, rate);
    else _currentBG->color.a = 1 - rate;
}

void MoodChangeTransition::RunTransitionEffect() {
    if (_effects.empty()) return LogV2::LogWarning("No effects to run.");
    // All go off first, so that a lone effect is also switched off and on again rather than left
    // as it was. With three effects the calls show 0, 1, 2 and then 0 again.
    for (const auto& effect : _effects) effect->SetActive(false);
    _effects[_effectIndex]->SetActive(true);
    _effectIndex = (_effectIndex + 1) % _effects.size();
}

void AutoInjectTintTexture::Construct(CosmeticController* cosmeticController) {
    _cosmeticController = cosmeticController;
}

void AutoInjectTintTexture::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::ChangeSprite, {this, &AutoInjectTintTexture::OnMoodChangeSprite});
    if (auto* renderer = Owner().Get<engine::Renderer>()) _material = renderer->OwnMaterial();
}

void AutoInjectTintTexture::OnEnabled() {
    const ThemeController* theme = _cosmeticController ? _cosmeticController->CurrentTheme() : nullptr;
    if (theme && theme->bgSprite && theme->bgSprite->sprite)
        UpdateColorTintTexture(theme->bgSprite->sprite->GetTexture());
}

void AutoInjectTintTexture::OnMoodChangeSprite(const Message& message) const {
    const ThemeController* theme = _cosmeticController ? _cosmeticController->CurrentTheme() : nullptr;
    // A message without a number becomes -1, which the range test rejects together with indices
    // past the end.
    const int index = message.data.Or(-1);
    if (!theme || index < 0 || index >= std::ssize(theme->moodChangeBgs)) return;
    if (const auto sprite = theme->moodChangeBgs[static_cast<std::size_t>(index)]) {
        UpdateColorTintTexture(sprite->GetTexture());
    }
}

void AutoInjectTintTexture::UpdateColorTintTexture(engine::Texture* texture) const {
    if (texture && _material) _material->Set("_ColorTintTex", texture);
}

void ChangeSpriteByEvent::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::ChangeSprite, {this, &ChangeSpriteByEvent::OnMoodChange});
    SetSpriteTile(GlobalService::Instance().bgIdxMoodChange);
}

void ChangeSpriteByEvent::OnMoodChange(const Message& message) const { SetSpriteTile(message.data.Or(-1)); }

void ChangeSpriteByEvent::SetSpriteTile(int index) const {
    if (!spriteTile || index < 0 || index >= std::ssize(arrSprTile)) return;
    spriteTile->sprite = arrSprTile[static_cast<std::size_t>(index)];
}

}  // namespace game
