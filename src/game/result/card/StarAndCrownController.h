#pragma once
#include "engine/scene/Component.h"

namespace game {

// Three stars and three crowns that pop in one by one.
class StarAndCrownController : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> _starsAndCrowTransform, _starAndCrowBG;
    engine::Routine ShowStarAndCrow(int sumOfStarAndCrow, float animTime);
    DESCRIBED(StarAndCrownController, _starsAndCrowTransform, _starAndCrowBG)

private:
    void OnCreated() override;
};

}  // namespace game
