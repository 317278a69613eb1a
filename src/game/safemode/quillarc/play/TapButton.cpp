#include "game/safemode/quillarc/play/TapButton.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Clock.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/play/BorderController.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/PerfectLineController.h"

namespace game::quillarc {

void TapButton::OnEnabled() {
    _isPlaying = false;
    _flashStartTime = 0;
    Reset();
}
void TapButton::Reset() {
    _isShowEffect = false;
    _currentRadius = _startRadius;
    if (borderController) borderController->ResetBorder(_startRadius, _startAlpha);
    if (perfectLineController) perfectLineController->ResetAlpha(_startAlpha);
    if (center) UpdateSpriteAlpha(*center, _startAlpha);
}
void TapButton::PlayAnimation() {
    _radiusDuration = 2.15f;
    _animStartTime = GameController::CurrentMusicTime();
    _localTime = 0;
    _isPlaying = true;
    Reset();
}

// Counts frame time until the music has played for two seconds.
float TapButton::Elapsed() {
    if (GameController::CurrentMusicTime() < GameController::PRE_NOTE_LEAD_TIME) {
        return _localTime += engine::TheClock().delta;
    }
    return GameController::CurrentMusicTime() - _animStartTime;
}

void TapButton::OnFrame() {
    if (!_isPlaying) return;
    const float time = Elapsed();
    const float part = std::clamp(time / _radiusDuration, 0.0f, 1.0f);
    _currentRadius = _startRadius + (_endRadius - _startRadius) * part;
    if (_currentRadius <= _perfectRadius && !_isShowEffect) {
        _isShowEffect = true;
        _flashStartTime = engine::TheClock().time;
        if (perfectLineController) perfectLineController->PlayPerfectEffect();
    }
    const float shown = std::clamp(time / _fadeInDuration, 0.0f, 1.0f);
    if (borderController) {
        borderController->UpdateBorder(_currentRadius, _startAlpha + (_endAlpha - _startAlpha) * shown);
    }
    ShowInner(InnerAlpha());
    if (part >= 1) Finish(TypeTap::Miss);
}

float TapButton::InnerAlpha() const {
    constexpr float kFlash = 0.01f;  // seconds
    if (_isShowEffect) {
        const auto since = static_cast<float>(engine::TheClock().time - _flashStartTime);
        return _endAlpha * (0.1f + 0.9f * std::clamp(since / kFlash, 0.0f, 1.0f));
    }
    const float way = _perfectRadius - _startRadius;
    const float near = way == 0 ? 0 : std::clamp((_currentRadius - _startRadius) / way, 0.0f, 1.0f);
    return _startAlpha + (0.4f * _endAlpha - _startAlpha) * near;
}
void TapButton::ShowInner(float alpha) {
    if (perfectLineController) perfectLineController->UpdateAlpha(alpha);
    if (center) UpdateSpriteAlpha(*center, alpha);
}
void TapButton::UpdateSpriteAlpha(engine::SpriteRenderer& renderer, float alpha) { renderer.color.a = alpha; }

void TapButton::OnTap() { Finish(_currentRadius < _perfectRadius ? TypeTap::Perfect : TypeTap::Good); }
void TapButton::Finish(TypeTap tap) {
    _isPlaying = false;
    _tapEvent.typeTap = tap;
    EventManager::PublishTapEvent(_tapEvent);
    Owner().SetActive(false);
}

}  // namespace game::quillarc
