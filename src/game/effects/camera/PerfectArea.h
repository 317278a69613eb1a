#pragma once
#include "game/effects/camera/JudgementLine.h"
#include "game/themes/core/ThemeController.h"

namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class PerfectLine;
class PerfectZone;

// The seasonal line, which is wider on tablets.
class PerfectLineHalloween : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Animator> _animation;
    DESCRIBED(PerfectLineHalloween, _spriteRenderer, _animation)

private:
    void OnCreated() override;
};

// What a theme puts in place of its placeholder line: holds the line, the zone and a seasonal line, and shows one.
class PerfectArea : public JudgementLine {
public:
    engine::Ref<PerfectLine> _perfectLine;
    engine::Ref<PerfectZone> _perfectZone;
    engine::Ref<engine::SpriteRenderer> _perfectLineHalloween;
    std::vector<engine::Ref<engine::Sprite>> _halloweenLineSprites;
    bool _isHalloweenTheme = false;

    void Setup(engine::Entity& lineTransform, ThemeController& themeController) override;
    void SetupPerfectZone(const std::vector<engine::Ref<engine::Sprite>>& moodChangeBackgrounds) const;
    DESCRIBED(PerfectArea, _perfectLine, _perfectZone, _perfectLineHalloween, _halloweenLineSprites, _isHalloweenTheme)

private:
    void OnEnabled() override;
    void OnPerfectLineEnableStateChange(const Message& message);
};

}  // namespace game
