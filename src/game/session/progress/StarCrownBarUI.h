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
    float offsetY = -0.7f;    // from where its object stands to where it is shown

    StarCrownBarUI() : GameplayProgressBar({.fill = engine::Ease::Linear, .slide = engine::Ease::OutBack}) {}
    void SetDefaultSprites() override { SetCustomSprites(defaultProgressBar); }
    void SetCustomSprites(const ProgressBarAssets& assets) override;

    DESCRIBED(StarCrownBarUI, FillProgress, patternFillProgress, StarPoints, defaultProgressBar, visualizer,
              slideInOffset, offsetY)

private:
    void OnCreated() override;
    void Init() override;
    void OnReplay() override;
    void ShowFill(float part) override;
    void ShowAward(int star) override;
    void onStarChange(int star, bool manual) override;
    void OnEndlessStart(const Message& message);

    void Reset();
    void Swing();
    engine::Routine RefreshNextFrame();

    std::string difficultyTag_ = "normal";
    float maxBarWidth_ = 0, left_ = 0;
    std::optional<float> pendingProgress_;
    bool isNewProgressBarEnabled_ = false;
};

}  // namespace game
