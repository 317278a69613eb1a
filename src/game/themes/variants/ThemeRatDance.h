#pragma once
#include "engine/motion/animators/Animator.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/ReactingTheme.h"

namespace game {

// A figure that dances while tiles are hit, and freezes in between.
class ThemeRatDance : public ReactingTheme {
public:
    engine::Ref<engine::Animator> _backgroundRatAnimator;
    float _danceDuration = 2;  // seconds, at least
    DESCRIBED(ThemeRatDance, _backgroundRatAnimator, _danceDuration)

protected:
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;
    void OnTileHitComplete(TileBase& tile) override;
    void OnRoundOver() override { SetSessionDone(true); }
    void OnContinue() override { SetSessionDone(false); }

private:
    void SetSessionDone(bool done);
    double _lastPointerDownTime = 0;
    bool _isDancing = false;
};

}  // namespace game
