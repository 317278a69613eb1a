#include "game/tiles/special/DissolveEffect.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Clock.h"

namespace game {

void DissolveEffect::OnEnabled() {
    if (_dissolveOnEnable) Start(DissolveLater());
}

engine::Routine DissolveEffect::DissolveLater() {
    co_await engine::Seconds(_dissolveDelay);
    StartDissolve();
}

void DissolveEffect::Reset() {
    way_ = _currentDissolveAmount = 0;
    CutOff(0);
}

void DissolveEffect::OnFrame() {
    if (way_ == 0) return;
    const float step = way_ * engine::TheClock().delta / _dissolveDuration;
    _currentDissolveAmount = std::clamp(_currentDissolveAmount + step, 0.0f, 1.0f);
    if (_currentDissolveAmount == 0 || _currentDissolveAmount == 1) way_ = 0;
    CutOff(_dissolveAmountCurve.At(_currentDissolveAmount));
}

void DissolveEffect::CutOff(float amount) const {
    if (_spriteRenderer) _spriteRenderer->values.Set("_CutOffAmount", amount);
}

}  // namespace game
