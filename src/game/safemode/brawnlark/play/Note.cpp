/*
 * Flies a pooled note to its place and ends it once its move is judged. Initalize sets the whole
 * state of a flight anew, since notes go back to the pool after use.
 */
#include "game/safemode/brawnlark/play/Note.h"

#include "game/safemode/brawnlark/play/BeatsManager.h"
#include "game/safemode/brawnlark/sound/MusicAndSoundsManager.h"
#include "game/safemode/brawnlark/stage/SelfDestroyer.h"
#include "game/safemode/brawnlark/stage/SyncedAnimator.h"
#include "game/safemode/kit/play/SafeModePoolSystem.h"

namespace game::brawnlark {
namespace {
constexpr float kFlight = 20;  // the flight takes 1/20 of the time until the answer is due
}

void Note::Initalize(NotePath newPath, float newStartBeat, float newDuration) {
    path = newPath;
    startBeat = newStartBeat;
    duration = newDuration;
    // Twice the duration puts the due beat in the middle of the animation.
    syncedAnimator->TriggerAnimation(SyncedAnimator::RESET_KEY, startBeat, 2 * duration);
}

void Note::OnFrame() {
    const float passed = (BeatsManager::SongPositionInBeats() - startBeat) / duration;
    // With a duration of 4 the note arrives after 0.2 beats; the clamp then holds it at End.
    const float part = std::clamp(passed * kFlight, 0.0f, 1.0f);
    Owner().SetPosition({path.Start + (path.End - path.Start) * part, 0});
}

void Note::Complete(EMoveCompletionType completion, const SelfDestroyer& feedbackPrefab) {
    if (completion == EMoveCompletionType::Wrong) MusicAndSoundsManager::PlaySound("Error");
    // The feedback takes the note's position, so it is spawned before the note goes back.
    feedbackPrefab.Spawn(Owner().Position());
    safemode::SafeModePoolSystem::Instance()->Return(*this);
}

}  // namespace game::brawnlark
