#pragma once
#include "engine/base/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace game {

struct ReplaySignal;

// The look of a progress bar; themes bring their own.
struct ProgressBarAssets {
    engine::Ref<engine::Sprite> backgroundSprite, headDecor, fillSprite;
    engine::Color backgroundColor, fillColor;
    float fillRectHeight = 0, borderRectHeight = 0;
    engine::Ref<engine::Sprite> starNormal, starActive, crownNormal, crownActive;
    DESCRIBED(ProgressBarAssets, backgroundSprite, headDecor, fillSprite, backgroundColor, fillColor, fillRectHeight,
              borderRectHeight, starNormal, starActive, crownNormal, crownActive)
};

// A bar that shows how much of the song is played. Stars and crowns are awarded by its clock: while it is hidden there
// are none.
//
// It fills once in the first round. From the fourth award on it counts crowns, and fills over the two rounds that are
// left: to a third with the first crown, to two thirds with the second round's end.
class GameplayProgressBar : public engine::Component {
public:
    float GetPercentByStar(int) const { return convertedProgress_; }  // as shown now, whatever the star
    virtual void UpdateProgress(float value, bool tween) = 0;
    void UpdateProgress(float from, float to, float duration);
    virtual void SetDefaultSprites() = 0;
    virtual void SetCustomSprites(const ProgressBarAssets& assets) = 0;
    virtual void SetActive(bool active) { Owner().SetActive(active); }

    static float ConvertProgressRange(float progress, float fromMin, float fromMax, float toMin, float toMax);

    DESCRIBED(GameplayProgressBar)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;

    // --- what happens in a play
    virtual void Init() = 0;  // hidden, and without a star
    virtual void OnGameStart(int loop);
    virtual void onStarChange(int star, bool manual) = 0;
    virtual void OnReplay() = 0;
    void Slide(float toY, engine::Ease ease);  // into sight

    int currentStar_ = 0;
    bool forceStopProgressCheck_ = false;  // until the next round
    float convertedProgress_ = 0;

private:
    void OnLoseGame();
    void OnContinueGame();
    void OnEndGame();
    void OnReplaySignal(const ReplaySignal& signal);
    engine::Tween updateProgressTween_;
};

}  // namespace game
