#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Stands on a template that PoolMgr copies, and says how many copies may be out at once.
class PoolObj final : public engine::Component {
public:
    int maxNum = 0;
    DESCRIBED(PoolObj, maxNum)
};

}  // namespace game::tabbyfray
