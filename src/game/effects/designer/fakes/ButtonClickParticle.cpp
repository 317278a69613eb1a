/*
 * Judges each press of the primary pointer as a hit on this object's collider or a miss. A hit
 * lengthens the streak and may play combo and mood particles; a miss resets it. Both refresh the
 * streak label and swap the hit and miss objects. A note under the pointer is clicked last,
 * whichever way the press was judged.
 */
#include "game/effects/designer/fakes/ButtonClickParticle.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/ui/Label.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/Tools.h"
#include "game/effects/designer/fakes/FakeNote.h"
#include "game/effects/designer/fakes/MoodManager.h"

namespace game {
namespace {

constexpr int kComboEvery = 10;
constexpr float kMostTilt = 15;

void PlayGroup(const ButtonClickParticle::Groups& groups, int index, std::string_view what) {
    const auto group = IsIndexOf(index, groups) ? groups[static_cast<std::size_t>(index)] : nullptr;
    // An empty name means that a missing group is passed over in silence.
    if (group) group->Play();
    else if (!what.empty())
        engine::LogWarning(fmt::format("Particle group {} at index {} is not assigned!", what, index));
}

}  // namespace

void ButtonClickParticle::OnFrame() {
    if (!PrimaryPointer::WentDown()) return;
    bool isOnButton = false;
    engine::Ref<FakeNote> note;
    for (const engine::Collider* hit : engine::TheSpace().At(PrimaryPointer::InWorld())) {
        isOnButton = isOnButton || &hit->Owner() == &Owner();
        // The note is just remembered here, since clicking it destroys it while the hits are still
        // being walked. Of several notes, the last one listed is clicked.
        if (hit->Owner().tag == "Fakenote") note = hit->Owner().Get<FakeNote>();
    }
    if (isOnButton) OnButtonClick();
    else OnOutsideClick();
    if (note) note->OnNoteClick();
}

void ButtonClickParticle::OnButtonClick() {
    ++streakCount;
    UpdateStreakText();
    if (!streakThresholds.empty() && streakCount % kComboEvery == 0) PlayGroup(particleGroupsComboFx, 0, "combo fx");
    // The count of thresholds reached is also the group's index, as slot 0 belongs to every tenth
    // press. With thresholds 5 and 20, a streak of 12 plays group 1 and a streak of 20 plays group
    // 2, after group 0.
    if (const auto reached = std::ranges::upper_bound(streakThresholds, streakCount) - streakThresholds.begin()) {
        PlayGroup(particleGroupsComboFx, static_cast<int>(reached), "combo fx");
        PlayGroup(particleGroupsPerfectLineTop, MoodManager::CurrentMoodIndex(), "perfectline");
        PlayGroup(particleGroupsPerfectLineBottom, MoodManager::CurrentMoodIndex(), {});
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
    // A single press shows no number; the label begins with "x2".
    streakText->text = streakCount < 2 ? "" : fmt::format("x{}", streakCount);
    streakText->Owner().SetLocalAngles({0, 0, EffectChance().Float(0, kMostTilt)});
    ShowAnew(&streakText->Owner());
}

}  // namespace game
