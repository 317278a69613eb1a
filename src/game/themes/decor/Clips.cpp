#include "game/themes/decor/Clips.h"

#include "engine/motion/animators/Animator.h"

namespace game {

void PlayClip(const engine::Ref<engine::Animator>& clip) {
    if (!clip) return;
    clip->SetEnabled(true);
    if (clip->Active()) clip->PlayFrom(clip->State(), 0);
}

void StopClip(const engine::Ref<engine::Animator>& clip) {
    if (clip) clip->SetEnabled(false);
}

bool IsClipPlaying(const engine::Ref<engine::Animator>& clip) {
    return clip && clip->Active() && clip->StateTime() < 1;
}

}  // namespace game
