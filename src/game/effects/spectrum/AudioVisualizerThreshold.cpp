/*
 * Tile hits are turned into a level by comparing the streak of perfect hits with _threshold, and a
 * change of level hands a new gradient to the bars. Thresholds from the configuration replace the
 * serialized ones on the first frame, before the starting colour is set.
 */
#include "game/effects/spectrum/AudioVisualizerThreshold.h"

#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/spectrum/AudioVisualizerInstance.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/player/inventory/Counter.h"

namespace game {

void AudioVisualizerThreshold::OnEnabled() {
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(),
           {*this, [this](const OnTileHit_PointerDownArgs&) { OnTileHit(); }});
}

void AudioVisualizerThreshold::OnFirstFrame() {
    const std::vector<int>& remote = Singleton::FeatureConfig().AudioVisualizer.Config().Threshold;
    if (!remote.empty()) _threshold = remote;
    UpdateColor(0);
}

void AudioVisualizerThreshold::OnTileHit() {
    const int streak = TheCounter().current_perfect_streak;
    // The level is the number of the last threshold reached: with 10, 20, 30, a streak of 25 gives
    // 2. Without a streak it is 0.
    int level = 0, index = 0;
    for (const int opensAt : _threshold) {
        ++index;
        if (streak > 0 && opensAt <= streak) level = index;
    }
    // Colours are passed on only when the level changes; the initial -1 makes the first hit count
    // as a change.
    if (std::exchange(_currentLevel, level) != level) UpdateColor(level);
}

void AudioVisualizerThreshold::UpdateColor(int levelIndex) const {
    if (_visualizerInstances.empty() || _colorGradients.empty()) return;
    const auto level = std::min(static_cast<std::size_t>(std::max(levelIndex, 0)), _colorGradients.size() - 1);
    for (const auto& bars : _visualizerInstances) bars->SetColor(_colorGradients[level]);
    // The level is capped by the gradients, so three thresholds need four gradients before the
    // rainbow can show.
    Show(_rainbow, level >= _threshold.size());
}

}  // namespace game
