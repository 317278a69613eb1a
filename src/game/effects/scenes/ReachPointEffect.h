#pragma once
#include "engine/motion/Tween.h"

namespace game {

// A centred row of the stars, or the crowns, reached so far, shown one after the other.
class ReachPointEffect : public engine::Component {
public:
    float _range = 1, _delayPhase = 0.3f;
    std::vector<engine::Ref<engine::Entity>> _stars, _crowns;

    void Show(int point);
    void HideAll();
    DESCRIBED(ReachPointEffect, _range, _delayPhase, _stars, _crowns)

private:
    void OnEnabled() override { HideAll(); }
    std::vector<engine::Tween> _showEffectTweens;
};

}  // namespace game
