/*
 * Tints the line's renderers to suit the current background and toggles its glow. Setup works out
 * one colour per background, and each ChangeSprite message then picks one by index. The glow
 * follows the effect state of the game core and its toggle signal.
 */
#include "game/effects/camera/PerfectLine.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "game/effects/Showing.h"
#include "game/effects/camera/MoodColors.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {
namespace {

using engine::Color;

}  // namespace

void PerfectLine::Setup(engine::Entity& lineTransform, ThemeController& theme) {
    if (_animation) _animation->SetEnabled(true);
    _moodChangeColors = MoodColors(theme.moodChangeBgs, 0.7f, 0.3f);
    // Needs the colours from the line above; the first background's applies until a message names
    // another.
    Tint(0);
    for (engine::Entity* child : lineTransform.Children()) child->SetParent(&Owner());
}

void PerfectLine::OnEnabled() {
    Listen(MessageBusType::ChangeSprite, {this, &PerfectLine::OnChangeSprite});
    Listen<VfxToggleSignal>(_signalBus, {this, &PerfectLine::OnVfxToggle});
    // The signal reports changes, so the present state is read here, if a core exists already.
    if (const GamePlayCore* core = GamePlayCore::GetInstance(false))
        Show(_perfectGlow, core->GetVFXState(VfxId::GlowPerfectLine));
}

void PerfectLine::OnVfxToggle(const VfxToggleSignal& signal) {
    if (signal.VfxId == VfxId::GlowPerfectLine) Show(_perfectGlow, signal.IsActive);
}

void PerfectLine::Tint(int background) const {
    // Drops indices outside the list, such as the -1 that stands in for a message without an
    // index.
    if (!IsIndexOf(background, _moodChangeColors)) return;
    const Color color = _moodChangeColors[static_cast<std::size_t>(background)];
    for (const auto& part : _visualRenderers) {
        if (part) part->color = _preserveAlphaOnMoodChange ? color.WithAlpha(part->color.a) : color;
    }
}

}  // namespace game
