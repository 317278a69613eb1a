#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Keeps its object across scene loads, wherever it stood. Unused in the game.
class DontDestroy final : public engine::Component {
public:
    DESCRIBED(DontDestroy)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
