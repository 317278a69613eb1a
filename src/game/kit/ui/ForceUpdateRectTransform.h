#pragma once
#include "engine/scene/Component.h"

namespace game {

// Lays out its object and all below it when it starts.
class ForceUpdateRectTransform : public engine::Component {
public:
    DESCRIBED(ForceUpdateRectTransform)

private:
    void OnFirstFrame() override;
};

}  // namespace game
