/*
 * Runs a small mock note game with moods, falling notes, press effects and a start tile. The
 * spawner copies a template at random points, and each copy moves until a press or the auto
 * trigger calls OnNoteClick, which picks a burst by distance and mood and destroys the note.
 * ButtonClickParticle finds what lies under a press, counts the streak and passes the press on to
 * the note. The mood index is shared: MoodManager sets it, and notes and particle groups use it to
 * choose their look.
 */
#include "game/effects/designer/FakeNotes.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/Screen.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEffectManager.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/objects/PlayParticleSystem.h"
#include "game/player/GlobalService.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr int kMoods = 4, kQuarters = 4, kComboEvery = 10;
constexpr float kFirstSpawn = 1.2f, kStartFade = 0.5f, kMostTilt = 15;

// Counts from 0 for use as a list index, while the public mood level counts from 1.
engine::PerRun<int> moodIndex;

// Leaves its parent, and is destroyed after the seconds that are returned.
float RunBurst(const engine::Ref<engine::Entity>& burst) {
    if (!burst) return 0;
    burst->SetActive(true);
    // OnNoteClick destroys the note straight after this; a burst still attached to it would vanish
    // too.
    burst->SetParent(nullptr);
    const float seconds = SecondsOfAnimation(*burst);
    DestroyAfter(*burst, seconds);
    return seconds;
}

void PlayGroup(const ButtonClickParticle::Groups& groups, int index, std::string_view what) {
    // An index out of range is treated like an empty slot. An empty `what` suppresses the warning.
    const auto group = IsIndexOf(index, groups) ? groups[static_cast<std::size_t>(index)] : nullptr;
    if (group) group->Play();
    else if (!what.empty())
        engine::LogWarning(fmt::format("Particle group {} at index {} is not assigned!", what, index));
}

}  // namespace

int MoodManager::CurrentMoodLevel() { return *moodIndex + 1; }

void MoodManager::SetMoodLevel(int mood) { *moodIndex = std::clamp(mood, 1, kMoods) - 1; }

void MoodManager::OnTap() {
    // Steps 1, 2, 3, 4 and back to 1, since 4 % 4 + 1 is 1.
    SetMoodLevel(CurrentMoodLevel() % kMoods + 1);
    UpdateMoodText();
}

void MoodManager::UpdateMoodText() const {
    if (moodText) moodText->text = fmt::format("Mood Level: {}", CurrentMoodLevel());
}

// --- notes

void FakeNote::OnFirstFrame() {
    for (const Objects* bursts : {&explosionPerfect, &explosionGood, &explosionMiss}) ShowOnly(*bursts, -1);
    ShowOnly(appearStates, *moodIndex);
}

float FakeNote::DistanceToButton() const {
    // Only height counts. Without a button the distance is the largest float, so a click is a miss
    // and the auto trigger doesn't fire.
    return button ? std::abs(button->Position().y - Owner().Position().y) : std::numeric_limits<float>::max();
}

void FakeNote::OnNoteClick() {
    const float distance = DistanceToButton();
    // The limits are exclusive: a distance equal to DistPerfect is already no longer perfect.
    const Objects& bursts = distance < DistPerfect ? explosionPerfect
                            : distance < DistGood  ? explosionGood
                                                   : explosionMiss;
    // A list shorter than the moods uses its last burst: mood index 3 with two bursts picks index
    // 1. The empty test comes first because size() - 1 would wrap round.
    if (const auto burst =
            bursts.empty() ? nullptr : bursts[std::min(static_cast<std::size_t>(*moodIndex), bursts.size() - 1)]) {
        // A perfect burst moves to the button's height. The button exists here, as a missing one
        // can't give so small a distance.
        if (distance < DistPerfect)
            burst->SetPosition({burst->Position().x, button->Position().y, burst->Position().z});
        RunBurst(burst);
    }
    engine::Destroy(Owner());
}

void FakeNoteAutoTrigger::OnFrame() {
    if (DistanceToButton() < DistPerfect) OnNoteClick();
}

void FakeNoteMovement::OnFrame() {
    // Moves along the note's own downward direction, so a turned note travels at a slant.
    Owner().SetPosition(Owner().Position() +
                        Owner().Rotation() * engine::Vec3(0, -moveSpeed * engine::TheClock().delta, 0));
}

void FakeNoteSpawner::StartSpawning() {
    // The flag keeps a second call from starting another spawn loop.
    if (!std::exchange(isSpawning, true)) Start(Spawn());
}

void FakeNoteSpawner::OnDisabled() {
    EndRoutines();
    // Must be cleared along with the routine, or StartSpawning would do nothing after the
    // component is enabled again.
    isSpawning = false;
}

engine::Routine FakeNoteSpawner::Spawn() {
    // The first note waits 1.2 seconds; later waits read spawnInterval afresh each round.
    for (float wait = kFirstSpawn;; wait = spawnInterval) {
        co_await engine::Seconds(wait);
        SpawnFakeNote();
    }
}

void FakeNoteSpawner::SpawnFakeNote() {
    const auto point = positionPool.empty() ? nullptr : EffectChance().Pick(positionPool);
    if (!point || !noteTemplate) return;
    engine::Entity& note = engine::Copy(*noteTemplate);
    note.SetPosition(point->Position());
    // Movement follows rotation, so a tilt left from the template would bend the path.
    note.SetLocalAngles(engine::Vec3(0));
    note.GetOrAdd<FakeNoteMovement>().moveSpeed = moveSpeed;
    note.SetActive(true);
}

// --- presses

void ButtonClickParticle::OnFrame() {
    if (!PrimaryPointer::WentDown()) return;
    bool isOnButton = false;
    engine::Ref<FakeNote> note;
    // Hits are only gathered here and acted on after the loop, because clicking a note destroys
    // it. If several notes overlap, the last one found is used.
    for (const engine::Collider* hit : engine::TheSpace().At(PrimaryPointer::InWorld())) {
        isOnButton = isOnButton || &hit->Owner() == &Owner();
        if (hit->Owner().tag == "Fakenote") note = hit->Owner().Get<FakeNote>();
    }
    // A note pressed away from the button still bursts, but the press counts as outside and ends
    // the streak.
    if (isOnButton) OnButtonClick();
    else OnOutsideClick();
    if (note) note->OnNoteClick();
}

void ButtonClickParticle::OnButtonClick() {
    ++streakCount;
    UpdateStreakText();
    if (!streakThresholds.empty() && streakCount % kComboEvery == 0) PlayGroup(particleGroupsComboFx, 0, "combo fx");
    // Counts the thresholds reached, which must be in ascending order. With 5, 10, 20 and a streak
    // of 12 it gives 2, so group 2 plays; below 5 it gives 0 and nothing plays here. Group 0 is
    // kept for each tenth press.
    if (const auto reached = std::ranges::upper_bound(streakThresholds, streakCount) - streakThresholds.begin()) {
        PlayGroup(particleGroupsComboFx, static_cast<int>(reached), "combo fx");
        PlayGroup(particleGroupsPerfectLineTop, *moodIndex, "perfectline");
        PlayGroup(particleGroupsPerfectLineBottom, *moodIndex, {});
    }
    if (!hitObject) engine::LogWarning("hitObject is not assigned!");
    ShowAnew(hitObject);
    Show(missObject, false);
}

void ButtonClickParticle::OnOutsideClick() {
    Show(hitObject, false);
    ShowAnew(missObject);
    if (particleGroupMiss) particleGroupMiss->Play();
    streakCount = 0;
    UpdateStreakText();
}

void ButtonClickParticle::UpdateStreakText() const {
    if (!streakText) return engine::LogWarning("StreakText object is not assigned!");
    // A streak of 0 or 1 shows no text; the first label is "x2".
    streakText->text = streakCount < 2 ? "" : fmt::format("x{}", streakCount);
    streakText->Owner().SetLocalAngles({0, 0, EffectChance().Float(0, kMostTilt)});
    ShowAnew(&streakText->Owner());
}

void ScreenClickParticles::OnFrame() {
    if (!PrimaryPointer::WentDown()) return;
    const float part = PrimaryPointer::OnScreen().x / engine::TheScreen().Size().x;
    // At x 700 of 1000, 0.7 * 4 is cut to 2, the third quarter. The clamp keeps the right edge,
    // which gives 4, within the last one.
    const int quarter = std::clamp(static_cast<int>(part * kQuarters), 0, kQuarters - 1);
    engine::Log(fmt::format("screen quarter {}", quarter + 1));
    ShowOnly(triggerObjects, -1);  // the same one begins anew
    ShowOnly(triggerObjects, quarter);
}

void MouseControlledParticles::OnFrame() {
    if (!loopParticle) return;
    if (PrimaryPointer::WentDown() || (isDragging && PrimaryPointer::IsHeld())) {
        loopParticle->Owner().SetPosition({PrimaryPointer::InWorld(), 0});
        // The position follows the pointer on each held frame, but the effects below start only on
        // the first.
        if (std::exchange(isDragging, true)) return;
        loopParticle->Play();
        if (initParticle) PlayCopyOf(*initParticle, loopParticle->Owner().Position());
    } else if (std::exchange(isDragging, false)) {
        loopParticle->Stop();
        if (endParticle) PlayCopyOf(*endParticle, loopParticle->Owner().Position());
    }
}

// --- the start tile

void FakeNoteStarting::OnFirstFrame() {
    ShowOnly(explosionPerfect, -1);
    for (const auto& look : appearStates) Show(look, true);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (song && _songName) _songName->text = song->songName;
    if (song && _authorName) _authorName->text = song->singerName;
}

void FakeNoteStarting::OnPointerClick(const engine::PointerEvent& event) {
    if (bIsTileForPreviewUnlock) return TileStart::OnPointerClick(event);  // it is still needed to play
    // The start is delayed, so further taps in the meantime must be ignored.
    if (std::exchange(tapped_, true)) return;
    ShowOnly(appearStates, -1);
    HapticFeedbackController::Instance().TileHaptic();
    AudioEffectManager::Instance().PlayStartBtnSound(nullptr);
    StartStep(FadeAndStart(event, explosionPerfect.empty() ? 0 : RunBurst(explosionPerfect.front())));
}

// The event is taken by value, since the routine resumes after the click handler has returned.
engine::Routine FakeNoteStarting::FadeAndStart(engine::PointerEvent event, float burstSeconds) {
    co_await engine::Seconds(burstSeconds);
    if (_animator) _animator->Play("tilestart_with_effect_fade");
    co_await engine::Seconds(kStartFade);
    // The base class handles the click only after burst and fade, and before the tile is
    // destroyed.
    TileStart::OnPointerClick(event);
    DestroyAfter(Owner(), 0);
}

}  // namespace game
