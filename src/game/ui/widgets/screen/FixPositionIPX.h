#pragma once
#include "engine/base/math/Math.h"

namespace game {

// Shifts objects by one offset on screens with a notch and by another on the rest.
class FixPositionIPX : public engine::Component {
public:
    struct ObjectPositionInfo {
        engine::Ref<engine::Entity> Target;
        engine::Vec3 DeltaChange{0}, DeltaChangeForNotch{0};
        DESCRIBED(ObjectPositionInfo, Target, DeltaChange, DeltaChangeForNotch)
    };
    std::vector<ObjectPositionInfo> FixPositonObjects;
    DESCRIBED(FixPositionIPX, FixPositonObjects)

private:
    void OnFirstFrame() override;
};

}  // namespace game
