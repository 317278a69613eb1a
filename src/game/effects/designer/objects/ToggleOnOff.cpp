/*
 * Starts switched off, and each tap swaps the two children; with either one unset, taps do
 * nothing.
 */
#include "game/effects/designer/objects/ToggleOnOff.h"

#include "engine/base/Log.h"

namespace game {

void ToggleOnOff::OnFirstFrame() {
    if (!onChild || !offChild) return engine::LogWarning("On and Off children are not assigned!");
    onChild->SetActive(false);
    offChild->SetActive(true);
}

void ToggleOnOff::OnTap() {
    if (!onChild || !offChild) return;
    // Must come before onChild changes, since both lines read its state.
    offChild->SetActive(onChild->OwnActive());
    onChild->SetActive(!onChild->OwnActive());
}

}  // namespace game
