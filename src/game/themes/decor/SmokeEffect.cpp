#include "game/themes/decor/SmokeEffect.h"

#include "engine/motion/animators/Animator.h"

namespace game {

void PlayClip(const engine::Ref<engine::Animator>& clip) {
    if (!clip) return;
    clip->SetEnabled(true);
    if (clip->Active()) clip->PlayFrom(clip->State(), 0);
}

engine::Routine SmokeEffect::Play() {
    co_await engine::UnscaledSeconds(time);
    PlayClip(anm);
}

}  // namespace game
