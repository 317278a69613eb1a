#pragma once
#include "engine/scene/Component.h"

namespace game {

// The button to the fan page, beside a sign-in.
class LogInControllFacebook final : public engine::Component {
public:
    void ButtonTap() const;
    DESCRIBED(LogInControllFacebook, ButtonTap)
};

}  // namespace game
