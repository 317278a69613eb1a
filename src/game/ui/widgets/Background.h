#pragma once
#include "engine/scene/Component.h"

namespace game {

// Gives its image the splash background of this build.
class Background : public engine::Component {
public:
    DESCRIBED(Background)

private:
    void OnFirstFrame() override;
};

}  // namespace game
