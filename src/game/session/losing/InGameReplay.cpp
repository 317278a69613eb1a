#include "game/session/losing/InGameReplay.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void InstallInGameReplay(ContainerBuilder& builder) {
    if (!Singleton::FeatureConfig().Replay.IsEnabled()) return;
    builder
        .Register<BaseReplayCondition>(
            Lifetime::Scoped,
            [](Container& container) { return std::make_shared<BaseReplayCondition>(container.Resolve<SignalBus>()); })
        .As<IInGameReplayCondition>();
}

BaseReplayCondition::BaseReplayCondition(SignalBus& signals) {
    signals.Subscribe<ReplaySignal>({this, &BaseReplayCondition::OnReplay});
}

bool BaseReplayCondition::CanShowReplay() const {
    const auto [isEnabled, config] = Singleton::FeatureConfig().Replay.FetchConfigs();
    const auto done = static_cast<float>(GamePlayCore::Instance().GetSongCompletionPercentage());
    return isEnabled && config.MaximumReplayPerSession > static_cast<float>(count_) &&
           done <= config.MaxCompletionPercentageForReplay;
}

}  // namespace game
