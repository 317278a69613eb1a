#include "game/safemode/vellotap/touch/TapInputView.h"

#include "engine/time/Clock.h"

namespace game::vellotap {

void TapInputView::OnFirstFrame() {
    _leftOriginalScale = leftTapZone->LocalScale();
    _rightOriginalScale = rightTapZone->LocalScale();
}

void TapInputView::PlayTapAnimation(NoteLane lane) {
    const bool isLeft = lane == NoteLane::Left;
    engine::Started& running = isLeft ? _leftAnim : _rightAnim;
    if (running.run) running.End();
    running = Start(Pulse(GetTapZone(lane), isLeft ? _leftOriginalScale : _rightOriginalScale));
}

engine::Routine TapInputView::Pulse(engine::Ref<engine::Entity> zone, engine::Vec3 rest) {
    const engine::Vec3 large = rest * tapScaleMultiplier;
    for (const auto& [from, to, seconds] :
         {std::tuple{rest, large, scaleUpDuration}, std::tuple{large, rest, scaleDownDuration}}) {
        for (float elapsed = 0; elapsed < seconds; co_await engine::NextFrame()) {
            elapsed += engine::TheClock().delta;
            zone->SetLocalScale(from + (to - from) * std::min(elapsed / seconds, 1.0f));
        }
    }
    zone->SetLocalScale(rest);
}

}  // namespace game::vellotap
