#pragma once
#include "game/themes/variants/stars/StarTheme.h"

namespace game {

// Stars bring leaves, and then birds.
class ThemeValley : public StarTheme {
public:
    engine::Ref<engine::Entity> effectLeaves, effectBirds;
    DESCRIBED(ThemeValley, effectLeaves, effectBirds)

protected:
    void OnPhase(int phase) override;
};

}  // namespace game
