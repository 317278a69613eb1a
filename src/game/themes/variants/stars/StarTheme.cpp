/*
 * Passes the number in an action phase message on to OnPhase, where each derived theme decides
 * what to show. It also offers them help with activating objects and with repeating a clip at
 * random intervals.
 */
#include "game/themes/variants/stars/StarTheme.h"

#include "engine/base/math/Random.h"
#include "engine/motion/animators/Animator.h"
#include "game/kit/bus/Message.h"
#include "game/themes/decor/Clips.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void StarTheme::OnChangeActionPhase(const Message& message) {
    // A message without an int never reaches the theme.
    if (const int* phase = message.data.Find<int>()) OnPhase(*phase);
}

void StarTheme::Show(std::initializer_list<engine::Ref<engine::Entity>> objects) {
    for (const auto& object : objects) SetActiveIfNotNull(object, true);
}

void StarTheme::PlayNowAndThen(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    // The flag is set as it is read and isn't cleared again, so a later call is ignored even if it
    // names another clip.
    if (!std::exchange(repeats_, true)) StartStep(Repeat(clip, minSeconds, maxSeconds));
}

engine::Routine StarTheme::Repeat(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds) {
    // A null clip ends the routine before its first wait.
    while (clip) {
        // The pause comes before each play, the first included, and doesn't depend on the time
        // scale.
        co_await engine::UnscaledSeconds(engine::TheRandom().Float(minSeconds, maxSeconds));
        PlayClip(clip);
    }
}

}  // namespace game
