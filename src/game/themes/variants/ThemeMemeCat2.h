#pragma once
#include "engine/motion/animators/Animator.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/ThemeCapybara.h"

namespace game {

// A figure under each lane, lights in the mood's colours, and a figure in the background that spins.
class ThemeMemeCat2 : public ThemeCapybara {
public:
    engine::Ref<engine::Animator> _backgroundCatAnimator;
    float _spinDuration = 2;  // seconds, at least
    DESCRIBED(ThemeMemeCat2, _backgroundCatAnimator, _spinDuration)

protected:
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;
    void OnTileHitComplete(TileBase& tile) override;
    void OnRoundOver() override { StopSpinning(); }

private:
    void StopSpinning();
    double _lastPointerDownTime = 0;
    bool _isSpinning = false;
};

}  // namespace game
