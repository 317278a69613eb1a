/*
 * Declares a progress bar with a stretched fill and a point for each star and crown. Its overrides
 * hand the work to LayOut, which places the parts, SetScale, which stretches the fill, and
 * ShowStar, which lights a point.
 */
#pragma once
#include "game/session/progress/GameplayProgressBar.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// The older bar: its fill is stretched, and each star and crown has a place of its own.
class StarCrownBar : public GameplayProgressBar {
public:
    engine::Ref<engine::SpriteRenderer> FillProgress, BackgroundProgress, HeadProgressEffect;
    // Star n lights entry n - 1. Entries are used without a check, so none may be empty.
    std::vector<engine::Ref<engine::SpriteRenderer>> StarPoints;  // three stars, then crowns
    // May be empty; it is checked before each use.
    engine::Ref<engine::Entity> TrailProgressEffect;
    // Put on again by each Init, in place of any custom set.
    ProgressBarAssets defaultProgressBar;

    using GameplayProgressBar::UpdateProgress;
    // This override alone would hide other forms of the method in the base class, hence the using
    // line.
    void UpdateProgress(float value, bool tween) override;
    void SetDefaultSprites() override { SetCustomSprites(defaultProgressBar); }
    void SetCustomSprites(const ProgressBarAssets& assets) override;

    DESCRIBED(StarCrownBar, FillProgress, BackgroundProgress, HeadProgressEffect, StarPoints, TrailProgressEffect,
              defaultProgressBar)

private:
    void OnFirstFrame() override;
    void OnLateFrame() override;
    void Init() override;
    void OnGameStart(int loop) override;
    void onStarChange(int star, bool manual) override;
    void OnReplay() override;
    void LayOut();
    void SetScale(float scale);
    engine::Routine ShowStar();

    // The set in use, from which later sprites are chosen.
    ProgressBarAssets assets_;
    // The resting height, the scale shown now, and the scale it moves to, which stays within 0 and
    // 1.
    float originalY_ = 0, scale_ = 0, targetScale_ = 0;
};

}  // namespace game
