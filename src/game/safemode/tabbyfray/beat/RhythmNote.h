#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/tabbyfray/beat/RhythmActions.h"

namespace game::tabbyfray {

// On the fish of the yard's beat bar: leaves a grade where it was when a drum was struck.
class RhythmNote final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> gradeList;  // one for each beat
    engine::Vec3 floatDistance{0, 10, 0};
    void CreateLevel(int index, E_RhythmTapAccuracy acc, float elapsedTime);
    void ClearText();
    DESCRIBED(RhythmNote, gradeList, floatDistance)
};

}  // namespace game::tabbyfray
