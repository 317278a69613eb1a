#pragma once
#include "engine/scene/Component.h"

namespace game {

// Sets its animator's "isAnim" within two seconds, so that a wood does not sway as one.
class TreeAnimation : public engine::Component {
public:
    DESCRIBED(TreeAnimation)

private:
    void OnFirstFrame() override;
};

}  // namespace game
