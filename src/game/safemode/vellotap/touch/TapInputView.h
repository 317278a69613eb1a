#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/charts/NoteData.h"

namespace game::vellotap {

// The two hoops in which notes are hit.
class TapInputView final : public engine::Component {
public:
    engine::Ref<engine::Entity> leftTapZone, rightTapZone;
    float tapScaleMultiplier = 1.2f, scaleUpDuration = 0.05f, scaleDownDuration = 0.1f;

    engine::Entity& GetTapZone(NoteLane lane) const { return *(lane == NoteLane::Left ? leftTapZone : rightTapZone); }
    void PlayTapAnimation(NoteLane lane);
    DESCRIBED(TapInputView, leftTapZone, rightTapZone, tapScaleMultiplier, scaleUpDuration, scaleDownDuration)

private:
    void OnFirstFrame() override;
    engine::Routine Pulse(engine::Ref<engine::Entity> zone, engine::Vec3 rest);
    engine::Vec3 _leftOriginalScale{1}, _rightOriginalScale{1};
    engine::Started _leftAnim, _rightAnim;
};

}  // namespace game::vellotap
