#pragma once
#include "engine/scene/Component.h"

namespace game {

// Sets its animator's "isPlay".
class FinalAtkObj : public engine::Component {
public:
    DESCRIBED(FinalAtkObj)

private:
    void OnFirstFrame() override;
};

}  // namespace game
