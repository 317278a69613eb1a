#pragma once
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// Lets a sprite crumble into light. Its material has the shader "Dissolve".
class DissolveEffect : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    bool _dissolveOnEnable = false;
    float _dissolveDelay = 0;  // before that
    float _dissolveDuration = 0.5f;
    engine::Curve _dissolveAmountCurve = engine::Curve::EaseInOut(0, 1);

    void StartDissolve() { way_ = 1; }
    void ReverseDissolve() { way_ = -1; }
    void Reset();
    float Amount() const { return _currentDissolveAmount; }

    DESCRIBED(DissolveEffect, _spriteRenderer, _dissolveOnEnable, _dissolveDelay, _dissolveDuration,
              _dissolveAmountCurve, StartDissolve, ReverseDissolve, Reset)

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    engine::Routine DissolveLater();
    void CutOff(float amount) const;
    float _currentDissolveAmount = 0;
    float way_ = 0;  // 1: it dissolves, -1: it comes back
};

}  // namespace game
