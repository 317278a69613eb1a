#include "game/session/losing/replay/ReplayConditions.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/losing/replay/InGameReplaySegmentController.h"

namespace game {

void BaseReplayCondition::Start() {
    if (signalBus_) subscription_ = signalBus_->Subscribe<ReplaySignal>({this, &BaseReplayCondition::OnReplay});
}

bool BaseReplayCondition::CanShowReplay() const {
    const auto [isEnabled, config] = Singleton::FeatureConfig().Replay.FetchConfigs();
    const auto done = static_cast<float>(GamePlayCore::Instance().GetSongCompletionPercentage());
    return isEnabled && config.MaximumReplayPerSession > static_cast<float>(count_) &&
           done <= config.MaxCompletionPercentageForReplay;
}

bool SegmentReplayCondition::CanShowReplay() const {
    const auto [isEnabled, config] = Singleton::FeatureConfig().Replay.FetchConfigs();
    return isEnabled && config.Segmentation.IsEnabled && controller_ && controller_->IsInSegment();
}

}  // namespace game
