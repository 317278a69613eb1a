/*
 * Sets four layers from a table of settings keyed by mood. The table is read once at creation; if
 * the feature is not included and enabled, the owner is destroyed instead. After that each mood
 * message selects one row, which gives every layer its effect number.
 */
#include "game/effects/moods/ProgressiveMoodVFXHandler.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/moods/ProgressiveMoodVFXLayer.h"
#include "game/kit/Singleton.h"

namespace game {

void ProgressiveMoodVFXHandler::CheckForRemoteConfig() {
    if (Singleton::OffloadFeaturesManager().IsIncludedAndEnabled(OffloadFeatureType::ProgressiveMoodVFX)) {
        _moodLevelSettings = Singleton::FeatureConfig().ProgressiveVFX.Config().MoodLevelSettings;
    } else {
        engine::Destroy(Owner());
    }
}

void ProgressiveMoodVFXHandler::OnEnabled() {
    Listen(MessageBusType::MoodChange, {this, &ProgressiveMoodVFXHandler::OnMoodChange});
}

void ProgressiveMoodVFXHandler::SetupTransform() const {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera || !_vfxMainSprite) return;
    // The orthographic size is half the view's height: with size 5 and a sprite 4 high, the scale
    // is 10 / 4 = 2.5.
    const float scale = 2 * camera->orthographicSize / _vfxMainSprite->Size().y;
    Owner().SetLocalScale({scale, scale, 1});
    _sideLayer->Owner().SetLocalScale({camera->Aspect(), 1, 1});
}

void ProgressiveMoodVFXHandler::OnMoodChange(const Message& message) {
    // A message without a number looks up -1. A mood without a row leaves the layers as they are.
    const auto found = _moodLevelSettings.find(message.data.Or(-1));
    if (found == _moodLevelSettings.end()) return;
    const ProgressiveMoodLevelSettings& level = found->second;
    _topLayer->TryPlaying(static_cast<int>(level.topLayerVFX));
    _middleLayer->TryPlaying(static_cast<int>(level.middleLayerVFX));
    _bottomLayer->TryPlaying(static_cast<int>(level.bottomLayerVFX));
    _sideLayer->TryPlaying(static_cast<int>(level.sideLayerVFX));
}

}  // namespace game
