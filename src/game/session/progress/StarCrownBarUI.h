#pragma once
#include "game/session/progress/GameplayProgressBar.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class StarCrownBarVisualizer;
class StarSongCardSprite;
struct Message;

// The bar of the play's display, with three stars on it that become crowns.
class StarCrownBarUI : public GameplayProgressBar {
public:
    engine::Ref<engine::SpriteRenderer> FillProgress, patternFillProgress;
    std::vector<engine::Ref<StarSongCardSprite>> StarPoints;
    ProgressBarAssets defaultProgressBar;
    engine::Ref<StarCrownBarVisualizer> visualizer;
    float slideInOffset = 5;  // from where it comes

    using GameplayProgressBar::UpdateProgress;
    void UpdateProgress(float value, bool tween) override;
    void SetDefaultSprites() override { SetCustomSprites(defaultProgressBar); }
    void SetCustomSprites(const ProgressBarAssets& assets) override;

    DESCRIBED(StarCrownBarUI, FillProgress, patternFillProgress, StarPoints, defaultProgressBar, visualizer,
              slideInOffset)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnLateFrame() override;
    void Init() override;
    void OnGameStart(int loop) override;
    void onStarChange(int star, bool manual) override;
    void OnReplay() override;
    void OnEndlessStart(const Message& message);

    void SetWidth(float width);
    engine::Routine ShowStar(bool isCrown, std::size_t card);
    engine::Routine RefreshNextFrame();
    void Swing();

    float width_ = 0, targetWidth_ = 0, maxBarWidth_ = 0, left_ = 0, originalY_ = 0;
    float pendingProgress_ = 0;
    bool hasPendingUpdate_ = false;
    bool isNewProgressBarEnabled_ = false;
};

}  // namespace game
