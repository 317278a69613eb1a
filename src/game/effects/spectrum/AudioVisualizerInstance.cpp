/*
 * Each late frame the bars move part of the way to the height and tint that the manager's loudness
 * values call for, with bar i reading value i. The row is gathered once, on the first frame, so
 * children added later stay still. The scale a bar had then is the base that its targets multiply.
 */
#include "game/effects/spectrum/AudioVisualizerInstance.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/Graphic.h"
#include "game/effects/Showing.h"
#include "game/effects/spectrum/AudioVisualizerManager.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void AudioVisualizerInstance::OnFirstFrame() {
    if (!_manager) {
        LogV2::LogError("Manager not assigned! Disabling this instance.");
        return SetEnabled(false);
    }
    for (engine::Entity* bar : Owner().Children()) {
        if (!bar->name.starts_with(_visualizerNamePrefix)) continue;
        _objectsToVisualize.push_back(
            {bar, bar->LocalScale(), bar->Get<engine::SpriteRenderer>(), bar->Get<engine::Graphic>()});
    }
}

// The share of the remaining distance covered this frame. At 60 frames a second a speed of 15
// gives 0.25; a frame of 0.1 s would give 1.5, and the clamp stops that from overshooting.
float AudioVisualizerInstance::Step(bool isRising) const {
    return Clamp01((isRising ? _smoothAttackSpeed : _smoothSpeed) * engine::TheClock().delta);
}

void AudioVisualizerInstance::OnLateFrame() {
    const std::vector<float>& values = _manager->LoudnessValues;
    const std::size_t count = _objectsToVisualize.size();
    for (std::size_t i = 0; i < std::min(count, values.size()); ++i) {
        const VisualizerObject& bar = _objectsToVisualize[i];
        // From 0 at the first bar to 1 at the last: bar 2 of 5 gets 0.5. A lone bar takes 0, which
        // avoids dividing by zero.
        const float loudness = values[i], place = count < 2 ? 0 : static_cast<float>(i) / static_cast<float>(count - 1);
        const engine::Vec3 full = engine::Mix(_targetScaleFirst, _targetScaleLast, place),
                           now = bar.Transform->LocalScale();
        const engine::Vec3 target =
            bar.OriginalScale * engine::Mix(_startingScale, full, Clamp01(_loudnessStrengthToMultiplier.At(loudness)));
        // Squared lengths are enough to tell growing from shrinking.
        bar.Transform->SetLocalScale(engine::Mix(now, target, Step(glm::dot(target, target) > glm::dot(now, now))));

        const auto tint = [&](engine::Color& color) {
            // The alpha already shown decides whether the tint counts as rising.
            color = engine::Mix(color, _colorGradient.At(loudness), Step(loudness > color.a));
        };
        if (bar.SpriteRenderer) tint(bar.SpriteRenderer->color);
        if (bar.Image) tint(bar.Image->color);
    }
}

}  // namespace game
