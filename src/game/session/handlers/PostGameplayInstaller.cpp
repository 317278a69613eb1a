/*
 * Registers exactly one handler for the end of a song, and the order of the checks decides which.
 */
#include "game/session/handlers/PostGameplayInstaller.h"

#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/player/GlobalService.h"
#include "game/session/handlers/MultiDiffEndlessPostGameplayHandler.h"
#include "game/session/handlers/SingleRoundHandlers.h"

namespace game {
namespace {

template <class Handler>
void Choose(ContainerBuilder& builder) {
    // The word "template" is needed because the type before it depends on Handler; without it the
    // "<" would be read as a comparison.
    builder.Register<Handler>(Lifetime::Scoped).template As<IPostGameplayHandler>();
}

}  // namespace

void InstallPostGameplay(ContainerBuilder& builder) {
    const FeatureConfig& features = Singleton::FeatureConfig();
    // Comes first, so this mode keeps its single round even when the endless features are on.
    if (GlobalService::Instance().IsLavaQuestMode()) return Choose<LavaQuestGameplayHandler>(builder);
    if (!features.PostGameplayMode.IsEnabled()) return Choose<NormalPostGameplayHandler>(builder);
    // Counts only with PostGameplayMode on, as the line above has returned otherwise.
    if (features.MultiDifficultyConfig.IsEnabled()) return Choose<MultiDiffEndlessPostGameplayHandler>(builder);
    Choose<EndlessPostGameplayHandler>(builder);
}

}  // namespace game
