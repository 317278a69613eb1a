#pragma once
#include "game/session/progress/GameplayProgressBar.h"
#include "game/themes/core/ThemeConfig.h"
#include "game/themes/core/ThemeController.h"

namespace engine {
class Animator;
class Material;
}  // namespace engine

namespace game {

// The usual theme: it also chooses tap effects, dresses the progress bar, and lets stars stand for moods in songs that
// have none.
class ThemeNormal : public ThemeController, public TapEffectsOfConfig {
public:
    engine::Ref<VisualState> stateBg;
    engine::Ref<engine::SpriteRenderer> perfectLineSR;
    engine::Ref<engine::Animator> perfectLineAnim;
    engine::Ref<engine::Entity> perfectLineInArea;  // seen by players who get an area in place of a line
    engine::Ref<engine::Material> perfectAreaMat;
    bool useCustomProgressBar = false;
    ProgressBarAssets customProgressBarAssets;

    DESCRIBED(ThemeNormal, stateBg, perfectLineSR, perfectLineAnim, perfectLineInArea, perfectAreaMat,
              useCustomProgressBar, customProgressBarAssets)

protected:
    void OnEnabled() override;
    void InitThemeVisual() override;
    void OnChangeActionPhase(const Message& message) override;
    const ThemeConfig* Config() const override { return GetThemeConfig(); }

private:
    void InitABPerfectLineOptimization();
};

// Names that templates may use for a theme that adds nothing.
class ThemeNormalVariant : public ThemeNormal {
    DESCRIBED(ThemeNormalVariant)
};
class ThemeCommonSelection : public ThemeController {
    DESCRIBED(ThemeCommonSelection)
};
class ThemeSimple : public ThemeController {
    DESCRIBED(ThemeSimple)
};
class VoltrushTheme : public ThemeController {
    DESCRIBED(VoltrushTheme)
};

}  // namespace game
