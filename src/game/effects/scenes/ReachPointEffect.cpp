#include "game/effects/scenes/ReachPointEffect.h"

#include "engine/motion/Sequence.h"
#include "game/config/abtest/AbtestController.h"
#include "game/effects/Showing.h"
#include "game/songs/Stars.h"

namespace game {
void ReachPointEffect::HideAll() {
    for (engine::Tween& pending : std::exchange(_showEffectTweens, {})) pending.Kill();
    ShowOnly(_stars, -1);
    ShowOnly(_crowns, -1);
}

void ReachPointEffect::Show(int point) {
    if (AbtestController::Instance().IsIn("AB_ANIM_STAR_CROWN_3D")) return;
    HideAll();
    const int count = point > kStars ? point - kStars : point;
    float index = 0;
    for (const auto& mark : point > kStars ? _crowns : _stars) {
        if (index >= static_cast<float>(count)) break;
        mark->SetLocalPosition({(index - static_cast<float>(count - 1) / 2) * _range, 0, 0});
        _showEffectTweens.push_back(engine::After(_delayPhase * index++, {*mark, [mark] { mark->SetActive(true); }}));
    }
}

}  // namespace game
