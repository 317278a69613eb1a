/*
 * Drives the animator's time from the song position. TriggerAnimation starts an animation with a
 * given start and length in beats; OnFrame moves it on and, when it is over, falls back to the
 * idle loop.
 */
#include "game/safemode/brawnlark/stage/SyncedAnimator.h"

#include "engine/motion/animators/Animator.h"
#include "game/safemode/brawnlark/play/BeatsManager.h"
#include "game/safemode/brawnlark/play/GameManager.h"

namespace game::brawnlark {

void SyncedAnimator::OnFirstFrame() {
    if (isDefaultAnim) ReturnToDefault();
}
void SyncedAnimator::ReturnToDefault() {
    currentBeatStart = defaultBeatStart;
    currentBeatCount = defaultBeatCount;
    isDefaultAnim = true;
}

void SyncedAnimator::TriggerAnimation(const std::string& key, float beatStart, float beatCount) {
    animator->SetTrigger(key);
    animator->SetBool(GameManager::AnimatorSafety, true);
    currentBeatStart = beatStart;
    currentBeatCount = beatCount;
    isDefaultAnim = false;
    OnFrame();  // its own step may be over: the new animation must not show the place of the old one
}

void SyncedAnimator::OnFrame() {
    const float now = BeatsManager::SongPositionInBeats();
    if (!isDefaultAnim) {
        // An animation from beat 8 over 4 beats stands at 0.5 on beat 10.
        const float part = (now - currentBeatStart) / currentBeatCount;
        // Ends just short of the full length; the code below then sets the idle time in the same
        // frame.
        if (part <= RESET_SAFETY) return animator->SetFloat(GameManager::AnimatorTime, part);
        animator->SetTrigger(GameManager::AnimatorReset);
        animator->SetBool(GameManager::AnimatorSafety, false);
        ReturnToDefault();
    }
    // Whole beats since the start, wrapped to the length. After 9 beats of a 4-beat loop, with a
    // BeatProgress of 0.25, the time is 1.25 / 4, about 0.31.
    const auto beats = static_cast<float>(static_cast<int>(now - currentBeatStart));
    animator->SetFloat(GameManager::AnimatorTime,
                       (std::fmod(beats, currentBeatCount) + BeatsManager::BeatProgress()) / currentBeatCount);
}

}  // namespace game::brawnlark
