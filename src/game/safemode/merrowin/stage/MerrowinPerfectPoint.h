#pragma once
#include "engine/scene/Component.h"

namespace game::merrowin {

// Marks where the notes of a lane are to be hit.
class MerrowinPerfectPoint final : public engine::Component {
    DESCRIBED(MerrowinPerfectPoint)
};

}  // namespace game::merrowin
