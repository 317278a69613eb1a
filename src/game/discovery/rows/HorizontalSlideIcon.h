#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace game {

// A row of dots of which one, first, middle or last, tells how far a row has scrolled.
class HorizontalSlideIcon : public engine::Component {
public:
    engine::Ref<engine::Entity> _slideIcon;
    void UpdateProgress(float progress);
    DESCRIBED(HorizontalSlideIcon, _slideIcon)
};

}  // namespace game
