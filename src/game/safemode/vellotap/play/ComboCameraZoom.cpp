/*
 * Plays a short zoom in and out on the camera rig, with depth and timing taken from the feedback
 * tuning.
 */
#include "game/safemode/vellotap/play/ComboCameraZoom.h"

#include "engine/base/Log.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "game/safemode/vellotap/play/HapticDebugUI.h"

namespace game::vellotap {

void ComboCameraZoom::OnCreated() {
    if (!virtualCamera) engine::LogError("VirtualCamera is not assigned!");
}

void ComboCameraZoom::ZoomComboEffect() {
    if (!virtualCamera) return;
    engine::TheTweens().Kill(*virtualCamera);
    const FeedbackTuning& tuning = FeedbackTuning::Instance();
    const auto zoom = [this](float size, float seconds) {
        return engine::TweenOf<float>(
            *virtualCamera, [this] { return virtualCamera->size; },
            [this](const float& now) { virtualCamera->size = now; }, size, seconds);
    };
    engine::Sequence pulse;
    // With a zoomAmount of 0.1 the size goes from 5.4 to 4.86 and back. Naming the camera as
    // target lets the next combo's Kill find this sequence.
    pulse.Append(zoom(defaultOrthographicSize * (1 - tuning.zoomAmount), tuning.zoomInDuration))
        .Append(zoom(defaultOrthographicSize, tuning.zoomOutDuration));
    pulse.SetTarget(*virtualCamera);
}

}  // namespace game::vellotap
