#pragma once
// Themes that light up or dance when tiles are hit.
#include "game/themes/core/ThemeNormal.h"

namespace game {

class ThemeCapybaraAnimDecor;

// Base of these themes: it hears of the tiles while it is enabled.
class ReactingTheme : public ThemeNormal {
public:
    DESCRIBED(ReactingTheme)

protected:
    void OnEnabled() override;
    virtual void OnTileHitStart(TileBase&, engine::Vec3) {}
    virtual void OnTileHitComplete(TileBase&) {}
    virtual void OnTileHitEnd(TileBase&, engine::Vec3) {}
    virtual void OnRoundOver() {}  // won or lost
    virtual void OnContinue() {}
    // Shows the one of `sprites` that goes with the mood's background.
    void ShowOfMood(const engine::Ref<engine::SpriteRenderer>& renderer, const Sprites& sprites, int mood) const;

private:
    void OnEndRound(int) { OnRoundOver(); }
};

// A stage light that swells with every tap.
class ThemeStage : public ReactingTheme {
public:
    engine::Ref<engine::SpriteRenderer> stageLight;
    Sprites modeChangeStageLights;  // by background
    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeStage, stageLight, modeChangeStageLights)

protected:
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;

private:
    engine::Tween blink_;
};

// A light that flashes on a tap, five times a second at most.
class ThemeStageNew : public ReactingTheme {
public:
    engine::Ref<engine::Entity> backgroundLightVFX;
    DESCRIBED(ThemeStageNew, backgroundLightVFX)

protected:
    void OnEnabled() override;
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;

private:
    engine::Routine hideBackgroundLightVFX();
};

// A stage with a dancer; each mood shows her in another picture.
class ThemeGirl : public ThemeStageNew {
public:
    Sprites modeChangeGirls;  // by background
    engine::Ref<engine::SpriteRenderer> girlSprite;
    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeGirl, modeChangeGirls, girlSprite)
};

class ThemeCircular : public ThemeGirl {
    DESCRIBED(ThemeCircular)
};

// A figure under each lane, and lights in the mood's colours.
class ThemeCapybara : public ReactingTheme {
public:
    std::vector<engine::Color> _perfectLinePhaseColor, _bottomBlurColors, _capyAnimHilightColors;  // four each
    engine::Ref<engine::SpriteRenderer> _bottomBlur;
    std::vector<engine::Ref<ThemeCapybaraAnimDecor>> _animDecors;  // by lane
    std::vector<engine::Ref<engine::SpriteRenderer>> _perfectLineSprites;

    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeCapybara, _perfectLinePhaseColor, _bottomBlurColors, _capyAnimHilightColors, _bottomBlur,
              _animDecors, _perfectLineSprites)

protected:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;
    void OnTileHitComplete(TileBase& tile) override;
    void OnTileHitEnd(TileBase& tile, engine::Vec3 position) override;

private:
    ThemeCapybaraAnimDecor* DecorOf(const TileBase& tile) const;
};

// Likewise, with a figure in the background that spins.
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
