#include "game/effects/combo/EffectContents.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "game/effects/combo/ComboBars.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {

void Replay(const engine::Ref<engine::Animator>& animator) {
    if (animator && animator->Active() && animator->Controller())
        animator->PlayFrom(animator->Controller()->states.front().name, 0);
}

void EffectPerfect::OnShowEffect(int value) {
    if (perShow) perShow->ShowPerfect(value);
    Owner().SetActive(true);  // its animator begins with that, and ends when it is hidden
}

void EffectFever::OnShowEffect(int value) {
    EffectPerfect::OnShowEffect(value);
    Replay(anm);
}

engine::Particles& ParticleEffect::System() const {
    return _particleSystem ? *_particleSystem : *Owner().Get<engine::Particles>();
}

void ParticleEffect::OnShowEffect(int) { System().Restart(); }
void ParticleEffect::OnHideEffect() { System().Clear(); }

void EffectCoin::OnShowEffect(int value) {
    if (!std::exchange(isPlaced_, true))
        TovHelpers::SetX(Owner(), GamePlayCore::Instance().right->Position().x - posXWithRatio);
    if (value <= 0 || value > 999) return;
    ShowDigits(mainRendr, value, phase_1, addSprite, 0);
    Replay(anm);
}

}  // namespace game
