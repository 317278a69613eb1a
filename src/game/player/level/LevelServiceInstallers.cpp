// Puts the level services together. config/installers/level/Core lists the others, the signals first.
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/GlobalService.h"
#include "game/player/level/GlobalItemRewardPopupAdapter.h"
#include "game/player/level/LevelTutorialSystem.h"
#include "game/player/level/PlayerLevelAnalytic.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/level/RewardItems.h"
#include "game/tutorial/steps/TutorialStep.h"

namespace game {
namespace {

// A song gives one point for each tile that was hit.
class SongResultExpRewardCalculator : public IExpRewardCalculator<SongResultContext> {
public:
    std::uint32_t CalculateExpReward(const SongResultContext& context) const override {
        return static_cast<std::uint32_t>(std::max(context.NoteTappedCount, 0));
    }
};

// Grants experience for each processed result.
class SongResultExpReward {
public:
    SongResultExpReward(SignalBus& signals, IExpRewardCalculator<SongResultContext>& calculator)
        : signals_(signals), calculator_(calculator) {
        subscription_ =
            signals.Subscribe<SongResultProcessedSignal>({this, &SongResultExpReward::OnSongResultProcessed});
    }
    void Dispose() const { subscription_.Dispose(); }

private:
    void OnSongResultProcessed(const SongResultProcessedSignal& signal) const {
        if (GlobalService::Instance().cacheIsTutorialDone) {
            signals_.Fire(AddExpSignal{calculator_.CalculateExpReward(signal.ResultContext)});
        }
    }
    SignalBus& signals_;
    IExpRewardCalculator<SongResultContext>& calculator_;
    Subscription subscription_;
};

// Null while the feature is off: then experience counts on the built-in curve, and no level has a reward.
const PlayerLevelConfig* ConfiguredLevels() {
    const auto& feature = Singleton::FeatureConfig().PlayerLevelConfig;
    return feature.IsEnabled() ? &feature.Config() : nullptr;
}

// Carries the configuration into the services: at once, so that it holds offline, and again if remote values follow.
class LevelConfigLoader {
public:
    LevelConfigLoader(PlayerLevelExpCalculator& curve, IPlayerLevelService& levels, IPlayerLevelRewardService* rewards)
        : curve_(curve), levels_(levels), rewards_(rewards) {
        Apply();
        if (!FeatureRemoteConfig::IsCompleted()) ApplyWhenFetched(life_.Token());
    }
    void Dispose() const { life_.Cancel(); }

private:
    void Apply() const {
        const PlayerLevelConfig* config = ConfiguredLevels();
        if (!config) return;
        curve_.ApplyRemoteConfig(*config);
        levels_.ValidateData();
        if (!rewards_) return;
        LevelRewardMilestone milestones;
        milestones.ApplyRemoteConfig(*config);
        rewards_->ApplyLevelRewardConfigs(std::move(milestones));
        rewards_->ValidateMilestoneReward();
    }
    engine::Task<> ApplyWhenFetched(engine::CancelToken) const {
        co_await engine::Until(&FeatureRemoteConfig::IsCompleted);
        Apply();
    }

    PlayerLevelExpCalculator& curve_;
    IPlayerLevelService& levels_;
    IPlayerLevelRewardService* rewards_;
    engine::CancelSource life_;
};

}  // namespace

class LevelServiceSignalInstaller : public ScriptableObjectInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<AddExpSignal>(builder);
        DeclareSignal<PlayerLevelChangedSignal>(builder);
        DeclareSignal<PlayerExpChangedSignal>(builder);
        DeclareSignal<PlayExpChangeEffectSignal>(builder);
        DeclareSignal<LevelRewardGrantedSignal>(builder);
        DeclareSignal<LevelRewardCachedSignal>(builder);
        DeclareSignal<ShowJourneyInfoPanelSignal>(builder);
        DeclareSignal<JourneyMarkClickedSignal>(builder);
        ScriptableObjectInstaller::Install(builder);
    }
    DESCRIBED(LevelServiceSignalInstaller)
};

// The curve, and experience for songs.
class LevelServiceAdapterInstaller : public ScriptableObjectInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        builder.Register<PlayerLevelExpCalculator>(Lifetime::Singleton).AsSelf().As<ILevelExpCalculator>();
        builder.Register<SongResultExpRewardCalculator>(Lifetime::Singleton)
            .AsSelf()
            .As<IExpRewardCalculator<SongResultContext>>();
        builder.Register<SongResultExpReward>(Lifetime::Singleton);
        ScriptableObjectInstaller::Install(builder);
    }
    // Before the service is made: a record checked against a gentler built-in curve would gain levels for good.
    void OnContainerBuilt(Container& resolver) override {
        if (const auto* config = ConfiguredLevels())
            resolver.Resolve<PlayerLevelExpCalculator>().ApplyRemoteConfig(*config);
        resolver.Resolve<SongResultExpReward>();
    }
    DESCRIBED(LevelServiceAdapterInstaller)
};

class LevelServiceRewardInstaller : public ScriptableObjectInstaller {
public:
    engine::Ref<JourneyRewardAssetConfig> _rewardAssetConfig;

    void Install(ContainerBuilder& builder) override {
        if (_rewardAssetConfig) builder.RegisterInstance(*_rewardAssetConfig);
        builder.Register<PlayerLevelRewardService>(Lifetime::Singleton).AsSelf().As<IPlayerLevelRewardService>();
        builder.Register<GlobalItemRewardPopupAdapter>(Lifetime::Singleton).As<ILevelRewardPopupAdapter>();
        ScriptableObjectInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& resolver) override { resolver.Resolve<IPlayerLevelRewardService>(); }
    DESCRIBED(LevelServiceRewardInstaller, _rewardAssetConfig)
};

class LevelServiceTutorialInstaller : public ScriptableObjectInstaller {
public:
    std::map<LevelJourneyTutorialType, TutorialConfiguration> _tutorialConfigurations;

    void Install(ContainerBuilder& builder) override {
        for (auto& [type, configuration] : _tutorialConfigurations) builder.RegisterInstance(configuration).Keyed(type);
        builder.Register<LevelTutorialSystem>(Lifetime::Singleton).AsSelf().As<ILevelTutorialSystem>();
        ScriptableObjectInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& resolver) override { resolver.Resolve<ILevelTutorialSystem>(); }
    DESCRIBED(LevelServiceTutorialInstaller, _tutorialConfigurations)
};

class LevelServiceAnalyticInstaller : public ScriptableObjectInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        builder.Register<PlayerLevelAnalytic>(Lifetime::Singleton);
        ScriptableObjectInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& resolver) override { resolver.Resolve<PlayerLevelAnalytic>(); }
    DESCRIBED(LevelServiceAnalyticInstaller)
};

// The record and the service. They are there whatever the flag says: it only brings a curve and rewards.
class LevelServiceCoreInstaller : public GameFeatureInstaller {
public:
    std::vector<engine::Ref<ScriptableObjectInstaller>> _installers;

    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override {
        builder.Register<PlayerLevelService>(Lifetime::Singleton).AsSelf().As<IPlayerLevelService>();
        builder.Register<PlayerLevelModel>(Lifetime::Singleton);
        builder.Register<LevelConfigLoader>(Lifetime::Singleton);
        for (const auto& installer : _installers) {
            if (installer) installer->Install(builder);
        }
        GameFeatureInstaller::Install(builder);
    }
    void OnContainerBuilt(Container& resolver) override { resolver.Resolve<LevelConfigLoader>(); }
    DESCRIBED(LevelServiceCoreInstaller, _installers)
};

}  // namespace game
