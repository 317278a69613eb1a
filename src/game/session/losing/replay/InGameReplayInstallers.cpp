// How beginning a lost song anew joins the game: its feature installer leaves installers in the game's scope, and the
// scopes of the scenes fetch them from there.
#include "game/app/SceneManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/scopes/SceneContext.h"
#include "game/session/losing/replay/InGameReplayAnalytic.h"
#include "game/session/losing/replay/InGameReplaySegmentController.h"
#include "game/session/losing/replay/ReplayConditions.h"

namespace game {

class InGameReplayInstaller final : public IInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        builder.RegisterEntryPoint<BaseReplayCondition>().As<IInGameReplayCondition>();
    }
};

class InGameReplaySegmentInstaller final : public IInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        builder.RegisterEntryPoint<InGameReplaySegmentController>();
        builder.Register<SegmentReplayCondition>(Lifetime::Singleton).As<IInGameReplayCondition>();
    }
};

class InGameReplayCoreInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return Singleton::FeatureConfig().Replay.IsEnabled(); }
    void Install(ContainerBuilder& builder) override {
        builder.Register<InGameReplayInstaller>(Lifetime::Singleton);
        if (Singleton::FeatureConfig().Replay.Config().Segmentation.IsEnabled) {
            builder.Register<InGameReplaySegmentInstaller>(Lifetime::Singleton);
        }
        builder.Register<InGameReplayAnalytic>(Lifetime::Singleton);
        GameFeatureInstaller::Install(builder);
    }
    DESCRIBED(InGameReplayCoreInstaller)
};

class InGameReplayInstallerResolver : public SOInstallerResolver {
public:
    std::vector<IInstaller*> ResolveInstallers(Container& enclosing) override {
        std::vector<IInstaller*> found{enclosing.TryResolve<InGameReplaySegmentInstaller>()};
        if (SceneManager::CurrentScene() == Scenes::GamePlay)
            found.push_back(enclosing.TryResolve<InGameReplayInstaller>());
        std::erase(found, nullptr);
        return found;
    }
    DESCRIBED(InGameReplayInstallerResolver)
};

}  // namespace game
