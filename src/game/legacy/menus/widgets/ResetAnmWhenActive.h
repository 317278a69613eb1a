#pragma once
#include "engine/scene/Component.h"

namespace game {

// Has the panels beside the profile bar take their places when its object appears, in the layout Op4.
class ResetAnmWhenActive final : public engine::Component {
    DESCRIBED(ResetAnmWhenActive)
    void OnEnabled() override;
};

}  // namespace game
