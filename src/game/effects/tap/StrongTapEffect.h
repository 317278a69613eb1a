#pragma once
#include "game/effects/tap/EdgeBurstTapEffect.h"

namespace game {

class StrongTapEffect : public EdgeBurstTapEffect {
public:
    DESCRIBED(StrongTapEffect)

private:
    bool IsShown() const override;
};

}  // namespace game
