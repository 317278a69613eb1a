/*
 * Declares a judgement line that is tinted by background index and has a glow that can be toggled.
 * Setup fills the colours that Tint looks up, so a ChangeSprite message before it changes nothing.
 */
#pragma once
#include "engine/base/math/Math.h"
#include "game/effects/camera/JudgementLine.h"
#include "game/kit/container/Injected.h"
#include "game/themes/core/ThemeController.h"

namespace engine {
class Animator;
class SpriteRenderer;
}  // namespace engine

namespace game {

struct VfxToggleSignal;

// The usual perfect line. Some of its parts take the colour of the mood's background.
class PerfectLine : public JudgementLine, public Injected<PerfectLine> {
public:
    // Null entries are skipped when tinting.
    std::vector<engine::Ref<engine::SpriteRenderer>> _visualRenderers;
    engine::Ref<engine::Animator> _animation;  // idle
    engine::Ref<engine::Entity> _perfectGlow;
    // When set, a tint replaces the colour but leaves each renderer's own alpha.
    bool _preserveAlphaOnMoodChange = false;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    void Setup(engine::Entity& lineTransform, ThemeController& themeController) override;
    DESCRIBED(PerfectLine, _visualRenderers, _animation, _perfectGlow, _preserveAlphaOnMoodChange)

private:
    void OnEnabled() override;
    void OnChangeSprite(const Message& message) { Tint(message.data.Or(-1)); }
    void OnVfxToggle(const VfxToggleSignal& signal);
    void Tint(int background) const;

    SignalBus* _signalBus = nullptr;
    // One for each of the theme's mood backgrounds, in the same order.
    std::vector<engine::Color> _moodChangeColors;
};

}  // namespace game
