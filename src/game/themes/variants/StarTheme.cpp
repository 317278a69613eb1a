/*
 * Passes the action phase from a message on to the subclass's OnPhase, and ignores messages
 * without an int. It also offers a clip that replays at random intervals.
 */
#include "game/themes/variants/StarTheme.h"

#include "engine/base/math/Random.h"
#include "engine/motion/animators/Animator.h"
#include "game/kit/bus/Message.h"
#include "game/themes/decor/SmokeEffect.h"

namespace game {

void StarTheme::OnChangeActionPhase(const Message& message) {
    if (const int* phase = message.data.Find<int>()) OnPhase(*phase);
}

void StarTheme::PlayNowAndThen(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    // The flag allows one loop per theme, so later calls start nothing, even with another clip.
    if (!std::exchange(repeats_, true)) StartStep(Repeat(clip, minSeconds, maxSeconds));
}

engine::Routine StarTheme::Repeat(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    while (clip) {
        co_await engine::UnscaledSeconds(engine::TheRandom().Float(minSeconds, maxSeconds));
        PlayClip(clip);
    }
}

}  // namespace game
