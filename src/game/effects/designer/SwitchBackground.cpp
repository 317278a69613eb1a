/*
 * Walks through a pool of objects as a ring. A tap or the space key asks for the next index,
 * PerformSwitch shows that object at once, and the Leave routine hides the previous one, after its
 * exit animation if it has one.
 */
#include "game/effects/designer/SwitchBackground.h"

#include "engine/input/Input.h"
#include "engine/motion/animators/Animator.h"
#include "game/effects/Showing.h"

namespace game {

void SwitchBackground::OnFirstFrame() { ShowOnly(objectPool, currentIndex); }

void SwitchBackground::OnFrame() {
    if (engine::TheInput().Down(engine::Key::Space)) OnTap();
    else TappedComponent::OnFrame();
}

// With three objects, index 2 leads to 3, which is outside the pool, so the ring starts again at
// 0.
void SwitchBackground::OnTap() { PerformSwitch(IsIndexOf(currentIndex + 1, objectPool) ? currentIndex + 1 : 0); }

void SwitchBackground::PerformSwitch(int nextIndex) {
    if (nextIndex == currentIndex || !IsIndexOf(nextIndex, objectPool)) return;
    if (const auto& next = objectPool[static_cast<std::size_t>(nextIndex)]) {
        next->SetActive(true);
        next->SetSiblingIndex(TargetIsOnTop ? std::numeric_limits<std::size_t>::max() : 0);
    }
    // The new index is stored before Leave runs, because Leave compares against it at its end.
    Start(Leave(std::exchange(currentIndex, nextIndex)));
}

engine::Routine SwitchBackground::Leave(int index) {
    if (!IsIndexOf(index, objectPool)) co_return;
    const engine::Ref<engine::Entity> old = objectPool[static_cast<std::size_t>(index)];
    if (auto* animator = old && ExpectAnimator ? old->Get<engine::Animator>() : nullptr) {
        animator->SetTrigger("out");
        co_await engine::EndOfFrame();
        // The length is read after the frame's end, so that the trigger has had time to change the
        // state.
        if (old) co_await engine::Seconds(SecondsOfAnimation(*old));
    }
    Show(old, index == currentIndex);  // it may have come round again
}

}  // namespace game
