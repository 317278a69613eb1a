#pragma once
#include "engine/time/Task.h"
#include "game/session/progress/GameplayProgressBar.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// The bar of a song of the quest: the player walks along a line of lava, from the quay to the golden drum.
class LavaQuestGameplayProgressBar : public GameplayProgressBar {
public:
    engine::Ref<engine::SpriteRenderer> _fillProgress, _backgroundProgress;
    engine::Ref<engine::Entity> _trailProgressEffect;  // at the end of the fill
    engine::Ref<engine::Entity> _headProgressEffect;   // at the end of the track
    engine::Ref<engine::SpriteRenderer> _avatar;
    float _faceWidth = 0.33f;
    float _fillWidthOffset = 0.13f;  // what the fill is shorter than the track
    float _widthRatio = 1;           // of the track, as a part of what the lanes leave

    LavaQuestGameplayProgressBar()
        : GameplayProgressBar({.fill = engine::Ease::Linear, .slide = engine::Ease::OutCubic}) {}
    void SetDefaultSprites() override {}
    void SetCustomSprites(const ProgressBarAssets&) override {}
    DESCRIBED(LavaQuestGameplayProgressBar, _fillProgress, _backgroundProgress, _trailProgressEffect,
              _headProgressEffect, _avatar, _faceWidth, _fillWidthOffset, _widthRatio)

private:
    void Init() override;
    void OnReplay() override;
    void ShowFill(float part) override;
    void ShowAward(int /*star*/) override {}  // the walk alone tells
    void OnLoseGame() override;
    void UpdateSize();
    engine::Task<> LoadAvatar();

    float _fillWidth = 0;
};

}  // namespace game
