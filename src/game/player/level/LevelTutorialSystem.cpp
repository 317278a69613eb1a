#include "game/player/level/LevelTutorialSystem.h"

#include "engine/files/Preferences.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/Container.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/player/level/PlayerLevelAnalytic.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/tutorial/steps/TutorialStep.h"

namespace game {
namespace {

constexpr const char* kOnboardTrigger = "LEVEL_JOURNEY_ONBOARD_TRIGGER";

std::string PlayedKey(LevelJourneyTutorialType type) { return "LevelJourneyTutorial_" + engine::KeyToText(type); }

}  // namespace

LevelTutorialSystem::LevelTutorialSystem(Container& resolver, SignalBus& signalBus, IPlayerLevelService& levelService,
                                         PlayerLevelAnalytic& levelAnalytic)
    : resolver_(resolver), levelService_(levelService), analytic_(levelAnalytic) {
    subscription_ = signalBus.Subscribe<PlayerLevelChangedSignal>({this, &LevelTutorialSystem::OnPlayerLevelChanged});
}

void LevelTutorialSystem::OnPlayerLevelChanged(const PlayerLevelChangedSignal& signal) const {
    if (signal.OldLevel != 0 || signal.NewLevel <= 0 || engine::ThePreferences().Int(kOnboardTrigger) != 0) return;
    analytic_.LogJourneyOnboardImpression();
    engine::ThePreferences().SetInt(kOnboardTrigger, 1);
}

bool LevelTutorialSystem::CanPlayTutorial(LevelJourneyTutorialType tutorialType) const {
    using enum LevelJourneyTutorialType;
    if (engine::ThePreferences().Int(PlayedKey(tutorialType)) == 1 || levelService_.GetPlayerLevel() <= 0) return false;
    const auto* rewards = resolver_.TryResolve<IPlayerLevelRewardService>();
    const bool leadsToClaim = tutorialType == FirstLevelUp || tutorialType == JourneyRewardOnboard;
    return !leadsToClaim || (rewards && rewards->HasCacheReward());
}

void LevelTutorialSystem::CheckAndPlayTutorial(LevelJourneyTutorialType tutorialType, bool closeAllPopup) {
    if (!CanPlayTutorial(tutorialType) || !Singleton::FeatureConfig().PlayerLevelConfig.IsEnabled()) return;
    const auto* configuration = resolver_.TryResolve<TutorialConfiguration>(tutorialType);
    if (!configuration) return;
    engine::ThePreferences().SetInt(PlayedKey(tutorialType), 1);
    configuration->RunTutorialSteps(resolver_, "", closeAllPopup);
}

}  // namespace game
