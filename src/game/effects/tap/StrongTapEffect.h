#pragma once
#include "game/effects/tap/EdgeBurstTapEffect.h"

namespace game {

// The bursts at the edges of a strong tile.
class StrongTapEffect : public EdgeBurstTapEffect {
public:
    DESCRIBED(StrongTapEffect)

private:
    bool IsShown() const override;
};

}  // namespace game
