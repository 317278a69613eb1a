#include "game/safemode/tabbyfray/view/CameraTransitionController.h"

#include "game/safemode/tabbyfray/beat/RhythmMgr.h"

namespace game::tabbyfray {

static constexpr int kShown = 10, kWaits = 0;

void CameraTransitionController::OnFirstFrame() {
    if (cmStart) cmStart->priority = kShown;
    if (!VirtualCamera) return;
    VirtualCamera->priority = kWaits;
    VirtualCamera->Owner().SetActive(true);
}
void CameraTransitionController::OnFrame() {
    if (isTransitioned || !player || !targetPoint) return;
    const engine::Vec2 way(player->Position() - targetPoint->Position());
    if (glm::length(way) > transitionDistance) return;
    isTransitioned = true;
    RhythmMgr::Instance().StartOrStopRhythm(true, true, true, flushTimer);
    TransitionToPlayerFollow();
}
void CameraTransitionController::TransitionToPlayerFollow() {
    if (cmStart) cmStart->priority = kWaits;
    if (!VirtualCamera) return;
    VirtualCamera->priority = kShown;
    VirtualCamera->follow = player;
}

}  // namespace game::tabbyfray
