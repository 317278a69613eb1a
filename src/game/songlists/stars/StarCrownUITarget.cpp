#include "game/songlists/stars/StarCrownUITarget.h"

#include "engine/scene/World.h"
#include "game/kit/logging/LogV2.h"
#include "game/result/card/HomeUISongResultCardView.h"

namespace game {

using namespace engine;

void StarCrownUITarget::Init() {
    if (!Target) return;
    auto* card = TheWorld().FindAny<HomeUISongResultCardView>();
    if (!card) return LogV2::LogError("No HomeUISongResultCardView found in the scene to set StarCrownUITarget.");
    card->SetStarCrownUITarget(*this);
    card->CheckAndPlayJumpToTargetAnimation();
}

}  // namespace game
