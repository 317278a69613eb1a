#pragma once
#include "engine/scene/Component.h"

namespace game {

// Hides its object unless the configuration offers signing in with the social network.
class UseFacebookWithConfig : public engine::Component {
public:
    DESCRIBED(UseFacebookWithConfig)

private:
    void OnEnabled() override;
};

}  // namespace game
