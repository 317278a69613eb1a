#pragma once
#include "game/config/abtest/AbTestModel.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Knows which option of each A/B test this player has.
class AbtestController : public SingletonOf<AbtestController> {
public:
    int GetOptionAb(std::string_view name) const;  // -1: not in the test
    std::string GetDataOptionAb(std::string_view name) const;
    const AbTestModel* GetModelAb(std::string_view name) const;

    std::vector<AbTestModel> listAllAbtestModel;  // the player's tests
};

}  // namespace game
