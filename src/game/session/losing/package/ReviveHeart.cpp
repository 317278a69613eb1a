#include "game/session/losing/package/ReviveHeart.h"

#include "game/ui/states/VisualState.h"

namespace game {

bool ReviveHeart::IsActive() const { return state->State() == 1; }

void ReviveHeart::SetIsActive(bool isFilled) const { state->SetState(isFilled ? 1 : 0); }

}  // namespace game
