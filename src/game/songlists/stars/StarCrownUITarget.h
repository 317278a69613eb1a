#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace game {

// The place to which earned stars and crowns jump from the home screen's result card.
class StarCrownUITarget : public engine::Component {
public:
    engine::Ref<engine::Entity> Target;
    engine::Event<> OnAnyStarOrCrownJumpComplete;

    void Init();
    DESCRIBED(StarCrownUITarget, Target, OnAnyStarOrCrownJumpComplete, Init)
};

}  // namespace game
