#include "../TestRun.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/scene/Template.h"
#include "game/config/ConfigManager.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/scopes/SceneContext.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/utilities/FileUtils.h"

using namespace game;

namespace {

std::string diary;

struct Shop {};

class Brittle : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder&) override { throw std::runtime_error("no database"); }
    DESCRIBED(Brittle)
};
class Sturdy : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override {
        GameFeatureInstaller::Install(builder);
        builder.Register<Shop>(Lifetime::Singleton);
    }
    void OnContainerBuilt(Container&) override { diary += "built "; }
    void OnDisposeCallBack(Container&) override { diary += "disposed "; }
    DESCRIBED(Sturdy)
};
class Lister : public MonoInstaller {
public:
    void Install(ContainerBuilder&) override { diary += Owner().name + " "; }
    DESCRIBED(Lister)
};
class Finder : public MonoInstallerResolver {
public:
    std::vector<IInstaller*> ResolveInstallers(Container& enclosing) override {
        diary += "asked ";
        return {&enclosing.Resolve<LifetimeScope>().Owner().GetOrAdd<Lister>()};
    }
    DESCRIBED(Finder)
};

struct Scopes : TestRun {
    Scopes() {
        [[maybe_unused]] static const bool known[] = {engine::RegisterType<Brittle>(), engine::RegisterType<Sturdy>(),
                                                      engine::RegisterType<Lister>(), engine::RegisterType<Finder>()};
        diary.clear();
    }
    // The scenes scope, with a game scope of two features.
    ScenesRootLifetimeScope& Open() {
        engine::Entity& source = engine::TheWorld().CreateDormant("Game");
        auto& game = source.Add<GameRootLifetimeScope>();
        game.installers = {brittle, sturdy};
        engine::Entity& scenes = engine::TheWorld().CreateDormant("Scenes");
        scenes.Add<ScenesRootLifetimeScope>().gameRoot = game;
        return *engine::Copy(scenes).Get<ScenesRootLifetimeScope>();
    }
    Brittle brittle;
    Sturdy sturdy;
    engine::LogCapture log;
};

}  // namespace

TEST_F(Scopes, OfflineTheGameScopeIsBuiltAtOnce) {
    engine::TheDevice().network = engine::Network::None;
    ScenesRootLifetimeScope& scenes = Open();
    LifetimeScope& game = scenes.GetRoot();
    EXPECT_EQ(game.Owner().name, "Game");
    EXPECT_EQ(game.Parent(), &scenes);
    EXPECT_EQ(scenes.Parent(), LifetimeScope::Root());
    EXPECT_TRUE(game.GetContainer()->TryResolve<Shop>());
    EXPECT_TRUE(game.GetContainer()->TryResolve<IFileUtility>());  // of the project scope
    EXPECT_TRUE(log.Has("[Brittle] Failed to install dependencies: no database"));
    EXPECT_TRUE(log.Has("Installer Brittle cannot install its dependencies."));
    EXPECT_FALSE(log.Has("Installer Sturdy"));

    // A signal fired inside reaches whoever subscribed further out.
    struct Listener {
        void On(const SongUnlockSignal& signal) { diary += signal.SongId + " "; }
    } listener;
    scenes.GetContainer()->Resolve<SignalBus>().Subscribe<SongUnlockSignal>({&listener, &Listener::On});
    game.GetContainer()->Resolve<SignalBus>().Fire(SongUnlockSignal{"12"});
    engine::Destroy(scenes.Owner());
    EXPECT_EQ(diary, "built 12 disposed ");
}

TEST_F(Scopes, OnlineItWaitsForTheFlags) {
    engine::TheSettings().Set("remote_config.source", "");  // answers at once
    ScenesRootLifetimeScope& scenes = Open();
    Frames(5);
    EXPECT_EQ(&scenes.GetRoot(), &scenes);
    ConfigManager::Instance();
    RemoteConfigManager::Instance().FetchConfig();
    Frames(5);
    EXPECT_EQ(scenes.GetRoot().Owner().name, "Game");
}

TEST_F(Scopes, ScenesInstallWhatTheyListAndWhatIsFoundAround) {
    LifetimeScope& outer = engine::Create("Outer").Add<LifetimeScope>();
    engine::Entity& source = engine::TheWorld().CreateDormant("Scene");
    source.Add<SceneLifetimeScope>();
    auto& context = source.Add<SceneContext>();
    context.monoInstallers = {source.Add<Lister>()};
    context.monoInstallerResolvers = {engine::Ref<Finder>(source.Add<Finder>())};

    LifetimeScope::ParentOverride first(outer);
    {
        const LifetimeScope::ParentOverride second(outer);
        first.Dispose();  // in whatever order
        EXPECT_EQ(engine::Copy(source).Get<SceneLifetimeScope>()->Parent(), &outer);
    }
    EXPECT_EQ(diary, "asked Scene Outer ");
    EXPECT_EQ(LifetimeScope::GetParentOverride(), nullptr);
    engine::Copy(source);  // no resolver is asked without an enclosing scope
    EXPECT_EQ(diary, "asked Scene Outer Scene ");
}
