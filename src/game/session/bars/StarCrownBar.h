#pragma once
#include "game/session/progress/GameplayProgressBar.h"

namespace engine {
class Camera;
class SpriteRenderer;
}  // namespace engine

namespace game {

// The older bar: its fill is stretched, and each star and crown has a place of its own.
class StarCrownBar : public GameplayProgressBar {
public:
    engine::Ref<engine::SpriteRenderer> FillProgress, BackgroundProgress, HeadProgressEffect;
    std::vector<engine::Ref<engine::SpriteRenderer>> StarPoints;  // three stars, then crowns
    engine::Ref<engine::Entity> TrailProgressEffect;
    engine::Ref<engine::Camera> TargetCamera;  // none: the main one
    ProgressBarAssets defaultProgressBar;

    StarCrownBar() : GameplayProgressBar({.fill = engine::Ease::OutQuad, .slide = engine::Ease::OutCubic}) {}
    void SetDefaultSprites() override { SetCustomSprites(defaultProgressBar); }
    void SetCustomSprites(const ProgressBarAssets& assets) override;

    DESCRIBED(StarCrownBar, FillProgress, BackgroundProgress, HeadProgressEffect, StarPoints, TrailProgressEffect,
              TargetCamera, defaultProgressBar)

private:
    void Init() override;
    void OnReplay() override { LayOut(); }
    void ShowFill(float part) override;
    void ShowAward(int star) override;
    void onStarChange(int star, bool manual) override;
    void OnLoseGame() override;
    void OnGameSetUp() { SetActive(true); }
    void BeginRound(int round);
    void LayOut();
    void EmptyPoints();

    ProgressBarAssets assets_;
    bool hasCrowns_ = false;  // in this play, right of the stars
    bool isFirstRound_ = true;
};

}  // namespace game
