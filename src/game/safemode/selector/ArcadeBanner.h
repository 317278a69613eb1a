#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Hides its object on home while the remote list names no small game.
class ArcadeBanner final : public engine::Component {
public:
    DESCRIBED(ArcadeBanner)

private:
    void OnEnabled() override;
};

}  // namespace game::safemode
