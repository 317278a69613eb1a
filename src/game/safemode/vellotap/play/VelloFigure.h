#pragma once
#include "engine/motion/skeletons/Skeleton.h"
#include "engine/scene/Entity.h"
#include "game/kit/signals/Listener.h"
#include "game/safemode/vellotap/play/GameEvents.h"

namespace game::vellotap {

// Vello the lamb: does what the play asks of its figure, where it asks for it, and goes back to its own place.
class VelloFigure final : public Listener {
public:
    engine::Ref<engine::Skeleton> figure;
    float reach = 0.12f, back = 0.18f;  // seconds on its way there and back
    DESCRIBED(VelloFigure, figure, reach, back)

private:
    void OnCreated() override { home_ = Owner().LocalPosition(); }
    void OnEnabled() override;
    void Answer(const CharacterRequest& request);
    engine::Routine GoBack(float delay);
    engine::Vec3 home_{0};
    engine::Started going_;
};

}  // namespace game::vellotap
