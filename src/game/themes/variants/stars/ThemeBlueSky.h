#pragma once
#include "game/themes/variants/stars/StarTheme.h"

namespace game {

// Stars bring birds, and then the sea.
class ThemeBlueSky : public StarTheme {
public:
    engine::Ref<engine::Entity> birds, waves, foam;
    DESCRIBED(ThemeBlueSky, birds, waves, foam)

protected:
    void OnPhase(int phase) override;
};

}  // namespace game
