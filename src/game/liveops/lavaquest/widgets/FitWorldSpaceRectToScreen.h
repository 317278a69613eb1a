#pragma once
#include "engine/scene/Component.h"

namespace game {

// Makes the box beside it, which stands in the world, as large as what the main camera sees, and puts it there.
class FitWorldSpaceRectToScreen : public engine::Component {
public:
    void UpdateSize() const;
    DESCRIBED(FitWorldSpaceRectToScreen, UpdateSize)

private:
    void OnFirstFrame() override { UpdateSize(); }
};

}  // namespace game
