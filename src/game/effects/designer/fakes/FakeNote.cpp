/*
 * A note picks its look by mood, and when clicked leaves a burst graded by its vertical distance
 * to the button, then destroys itself. The burst outlives the note and is destroyed after its own
 * animation.
 */
#include "game/effects/designer/fakes/FakeNote.h"

#include "engine/scene/World.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/fakes/MoodManager.h"

namespace game {

void FakeNote::OnFirstFrame() {
    for (const Objects* bursts : {&explosionPerfect, &explosionGood, &explosionMiss}) ShowOnly(*bursts, -1);
    ShowOnly(appearStates, MoodManager::CurrentMoodIndex());
}

float FakeNote::RunBurst(const engine::Ref<engine::Entity>& burst) {
    if (!burst) return 0;
    burst->SetActive(true);
    // Detached first, so that it does not vanish along with the note that may hold it.
    burst->SetParent(nullptr);
    const float seconds = SecondsOfAnimation(*burst);
    DestroyAfter(*burst, seconds);
    return seconds;
}

float FakeNote::DistanceToButton() const {
    return button ? std::abs(button->Position().y - Owner().Position().y) : std::numeric_limits<float>::max();
}

void FakeNote::OnNoteClick() {
    const float distance = DistanceToButton();
    // The limits are exclusive: with 5 and 12, a distance of 5 is good and 12 is a miss. Without a
    // button the distance is the largest float, so the perfect branch below can rely on having
    // one.
    const Objects& bursts = distance < DistPerfect ? explosionPerfect
                            : distance < DistGood  ? explosionGood
                                                   : explosionMiss;
    if (const auto burst =
            bursts.empty()
                ? nullptr
                : bursts[std::min(static_cast<std::size_t>(MoodManager::CurrentMoodIndex()), bursts.size() - 1)]) {
        if (distance < DistPerfect)
            burst->SetPosition({burst->Position().x, button->Position().y, burst->Position().z});
        RunBurst(burst);
    }
    engine::Destroy(Owner());
}

void FakeNoteAutoTrigger::OnFrame() {
    // The base OnFrame is not called, so this kind does not look for taps itself.
    if (DistanceToButton() < DistPerfect) OnNoteClick();
}

}  // namespace game
