/*
 * Starts and stops effects by their index in vfxList. Each start makes a coloured copy of the
 * entry's template. A burst is timed by GetVfxDuration and destroyed afterwards, while a looping
 * copy is kept in activeLoopingVfx, one per index, until StopVfx removes it.
 */
#include "game/safemode/tamborel/effects/PlayVFX.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"

namespace game::tamborel {
namespace {

std::string NewGuid() {
    const auto part = [](int digits) {
        std::string text;
        for (int i = 0; i < digits; ++i) text += fmt::format("{:x}", engine::TheRandom().Int(0, 16));
        return text;
    };
    return fmt::format("{}-{}-{}-{}-{}", part(8), part(4), part(4), part(4), part(12));
}

}  // namespace

void PlayVFX::PlayVfx(int index) {
    if (index < 0 || index >= static_cast<int>(vfxList.size())) {
        return engine::LogError("VFX index out of bounds: " + std::to_string(index));
    }
    const VfxEntry& entry = vfxList[static_cast<std::size_t>(index)];
    // Starting a looping effect again replaces the running copy. This comes before the template
    // check, so an entry without a template still ends the old one.
    if (entry.type == VfxType::Looping) StopVfx(index);
    if (!entry.vfxPrefab) return;
    engine::Entity& clone = engine::Copy(*entry.vfxPrefab, placeCloneUnder.Get());
    clone.name = "ClonedVfx_" + entry.vfxPrefab->name + "_" + NewGuid();
    // The entry's place is added to the template's own local position: a template at x 2 with
    // place 3 ends up at x 5.
    clone.SetLocalPosition(clone.LocalPosition() + engine::Vec3(entry.place, 0));
    clone.SetActive(true);
    for (engine::Particles* particles : clone.GetAllBelow<engine::Particles>()) {
        particles->start.color = engine::Shade(entry.color);
        particles->Play();
    }
    // Looping copies get no timer; the map entry is what StopVfx needs to find them again.
    if (entry.type == VfxType::Looping) {
        activeLoopingVfx[index] = clone;
        return;
    }
    const float duration = GetVfxDuration(clone);
    if (duration > 0) {
        engine::After(static_cast<double>(duration), {clone, [&clone] { engine::Destroy(clone); }});
    } else {
        engine::LogWarning("Burst VFX at index " + std::to_string(index) +
                           " has no finite duration. It will not be automatically destroyed.");
    }
}

void PlayVFX::StopVfx(int index) {
    const auto running = activeLoopingVfx.find(index);
    if (running == activeLoopingVfx.end()) return;
    // The copy may have been destroyed elsewhere; its entry is dropped all the same.
    if (running->second) engine::Destroy(*running->second);
    activeLoopingVfx.erase(running);
}
void PlayVFX::StopAllVfx() {
    // Works on a copy of the map, because StopVfx erases from the original and would invalidate
    // the iterator of this loop.
    const auto running = activeLoopingVfx;
    for (const auto& [index, effect] : running) StopVfx(index);
}
bool PlayVFX::IsPlaying(int index) const {
    const auto running = activeLoopingVfx.find(index);
    return running != activeLoopingVfx.end() && running->second;
}

// Takes the longest part, not the sum. Particles that run 2 seconds and live up to 1.5 give 3.5,
// which outlasts a 3 second clip, so the result is 3.5. Looping particles are passed over; with
// nothing else present the result is 0, and PlayVfx sets no timer.
float PlayVFX::GetVfxDuration(const engine::Entity& vfxObject) {
    float longest = 0;
    for (const engine::Particles* particles : vfxObject.GetAllBelow<engine::Particles>(engine::Inactive::Include)) {
        if (!particles->loops) longest = std::max(longest, particles->duration + particles->start.life.Most());
    }
    for (const engine::Animator* animator : vfxObject.GetAllBelow<engine::Animator>(engine::Inactive::Include)) {
        if (!animator->Controller()) continue;
        for (const engine::AnimatorState& state : animator->Controller()->states) {
            longest = std::max(longest, state.clip.seconds);
        }
    }
    return longest;
}

}  // namespace game::tamborel
