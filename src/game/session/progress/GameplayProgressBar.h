#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/songs/Stars.h"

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

// A bar that shows how much of the song is played, and what that has earned.
//
// It fills once in the first round. From the fourth award on it counts crowns, and fills over the two rounds that are
// left: to a third with the first crown, to two thirds with the second round's end.
class GameplayProgressBar : public engine::Component {
public:
    float GetPercentByStar(int) const { return convertedProgress_; }  // as shown now, whatever the star
    void UpdateProgress(float value, bool tween);
    void UpdateProgress(float from, float to, float duration);
    virtual void SetDefaultSprites() = 0;
    virtual void SetCustomSprites(const ProgressBarAssets& assets) = 0;
    virtual void SetActive(bool active) { Owner().SetActive(active); }

    static float ConvertProgressRange(float progress, float fromMin, float fromMax, float toMin, float toMax);

    DESCRIBED(GameplayProgressBar)

protected:
    struct Manner {
        engine::Ease fill, slide;
    };
    explicit GameplayProgressBar(Manner manner) : manner_(manner) {}

    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    // --- what each bar does in its own way
    virtual void Init() = 0;  // once, when the play has a bar
    virtual void OnReplay() = 0;
    virtual void ShowFill(float part) = 0;
    virtual void ShowAward(int star) = 0;  // 1 to 6
    virtual void onStarChange(int star, bool manual);
    virtual void OnLoseGame();

    void WaitAbove(float height);  // hidden, until a round begins

    int currentStar_ = 0;
    float originalY_ = 0;  // where it is shown

private:
    void OnGameStart(int loop);
    void OnContinueGame();
    void OnEndGame();
    void OnReplaySignal(const ReplaySignal& signal);
    engine::Routine AwardLater(int star);

    Manner manner_;
    bool forceStopProgressCheck_ = false;  // until the next round
    float convertedProgress_ = 0;
    // The fill is given a new goal in every frame, which is why no tween is made for it.
    struct {
        float shown = 0, from = 0, to = 0, seconds = 0;
    } fill_;
    engine::Tween updateProgressTween_;
};

}  // namespace game
