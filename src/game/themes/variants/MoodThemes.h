#pragma once
// Themes that have their own way from one mood's background to the next.
#include "engine/motion/Tween.h"
#include "game/themes/core/ThemeNormal.h"

namespace game {

class ScrollTransitionSprite;

// Sweeps the next background in, starting at the perfect line.
class ThemeNewDefault : public ThemeNormal {
public:
    engine::Ref<ScrollTransitionSprite> _scrollTransitionSprite;
    float _transitionDuration = 1.5f;
    engine::Ref<engine::SpriteRenderer> _blurDecor;
    std::vector<engine::Color> _blurDecorColors;  // by background

    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeNewDefault, _scrollTransitionSprite, _transitionDuration, _blurDecor, _blurDecorColors)

protected:
    void OnFirstFrame() override;
    void OnSyncLineChanged(const Message& message) override;

private:
    void AlignMask() const;
};

// Shows its backgrounds in their order, whatever mood comes.
class SequentialMoodChangeThemeController : public ThemeController {
public:
    bool _wrapAround = true;  // else it stays with the last one
    int _startMoodIndex = 0;

    int GetNextMoodIndex();
    int GetCurrentMoodIndex() const { return _currentMoodIndex; }
    void SetMoodIndex(int index);
    void ResetMoodIndex() { _currentMoodIndex = _startMoodIndex; }
    DESCRIBED(SequentialMoodChangeThemeController, _wrapAround, _startMoodIndex)

protected:
    void OnCreated() override;
    void OnMoodChange(const Message& message) override;

private:
    int _currentMoodIndex = 0;
};

// Gives each background a material of its own, and brings its own sounds. Fever and stars leave it cold.
class ThemeHalloween : public ThemeNormal, public SoundsOfConfig {
public:
    std::vector<engine::Ref<engine::Material>> _halloweenMaterials;
    void SetHalloweenVisual(int index) const;
    DESCRIBED(ThemeHalloween, _halloweenMaterials)

protected:
    void OnEnabled() override;
    const ThemeConfig* Config() const override { return GetThemeConfig(); }

private:
    void OnChangeSprite(const Message& message) const;
};

// Dissolves the old background into the new one, then shows that mood's decoration. Stars add decorations.
class CrossfadeTheme : public ThemeController {
public:
    static constexpr float FADE_DURATION = 3;
    Objects _effectsPhase;
    engine::Ref<engine::SpriteRenderer> _blurRender;  // over the background

    void ChangeBgMainSprite(int idx) override;
    void ShowEffect(int id) const;
    void OnlyEffect(int id) const;
    DESCRIBED(CrossfadeTheme, _effectsPhase, _blurRender)

protected:
    void OnEnabled() override;
    void OnChangeActionPhase(const Message& message) override;
};

class ThemeChina : public CrossfadeTheme {
    DESCRIBED(ThemeChina)
};
class ThemeCrossfadeA : public CrossfadeTheme {
    DESCRIBED(ThemeCrossfadeA)
};
class ThemeCrossfadeB : public CrossfadeTheme {
    DESCRIBED(ThemeCrossfadeB)
};
class XmasTheme : public CrossfadeTheme {
    DESCRIBED(XmasTheme)
};

// Its decorations come a star later, or follow a visual state.
class ThemeJapan : public CrossfadeTheme {
public:
    engine::Ref<VisualState> stateEffectFollowStar;
    DESCRIBED(ThemeJapan, stateEffectFollowStar)

protected:
    void OnChangeActionPhase(const Message& message) override;
};

}  // namespace game
