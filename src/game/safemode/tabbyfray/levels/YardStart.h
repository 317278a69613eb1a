#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Stands in the practice yard: shows the hero's panel and lets the back key pause.
class YardStart final : public engine::Component {
public:
    DESCRIBED(YardStart)

private:
    void OnFirstFrame() override;
    void OnDisabled() override;
};

}  // namespace game::tabbyfray
