// Put the album into the game's scope, and its parts into those of the play and the result.
#include "engine/time/Task.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/liveops/album/FakeArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionFloatingButton.h"
#include "game/liveops/album/entry/CollectionResultCanvas.h"
#include "game/liveops/album/meeting/ArtistCollectionTutController.h"
#include "game/liveops/album/pack/FragmentManager.h"
#include "game/liveops/album/play/ArtistCollectionFlyEffect.h"
#include "game/liveops/album/play/ArtistCollectionGameplayHandler.h"
#include "game/liveops/album/play/FragmentIngameUI.h"
#include "game/tutorial/steps/TutorialStep.h"

namespace game {

enum class InstallType : int { Real = 0, Fake = 1 };
DESCRIBED_ENUM(InstallType, Real, Fake)
enum class CollectionTour { tut_result_unlock_feature };  // from the announcement to the first pack
DESCRIBED_ENUM(CollectionTour, tut_result_unlock_feature)

// Adds the album to the game's services. With the album off, a stand-by answers for it: everybody else may ask all the
// same.
class ArtistCollectionGlobalInstaller : public GameFeatureInstaller {
public:
    InstallType _installType = InstallType::Real;
    engine::Ref<CollectionFloatingButton> _collectionRootCanvasPrefab;
    engine::Ref<ArtistCollectionFlyEffect> _artistCollectionFlyEffectPrefab;
    std::map<CollectionTour, TutorialConfiguration> _tutorialConfigDic;

    bool CanInstall() const override {
        UpdateUserProperty();
        return Singleton::FeatureConfig().ArtistCollection.IsEnabled();
    }
    bool TryInstall(ContainerBuilder& builder) override {
        isReal_ = CanInstall() && _installType == InstallType::Real;
        Install(builder);
        return true;
    }
    void UpdateUserProperty() const {
        if (_installType == InstallType::Real)
            ArtistCollectionAnalytic::LogCollectionActiveUserProperty(
                Singleton::FeatureConfig().ArtistCollection.IsEnabled());
    }

    void Install(ContainerBuilder& builder) override {
        if (!isReal_) {
            GameFeatureInstaller::Install(builder);
            builder.Register<FakeArtistCollectionManager>(Lifetime::Scoped).As<IArtistCollectionManager>();
            return;
        }
        RegisterSignal(builder);
        GameFeatureInstaller::Install(builder);
        LogV2::Log("Install ArtistCollectionGlobalInstaller");
        templates_ = {_collectionRootCanvasPrefab, _artistCollectionFlyEffectPrefab};
        builder.RegisterInstance(templates_);
        builder.Register<ArtistCollectionManager>(Lifetime::Singleton).As<IArtistCollectionManager>();
        for (auto& [key, tour] : _tutorialConfigDic) builder.RegisterInstance(tour).Keyed(key);
    }
    void OnContainerBuilt(Container& resolver) override {
        resolver_ = &resolver;
        if (isReal_) CheckAndInjectOthers(life_.Token());
    }
    void OnDisposeCallBack(Container&) override {
        life_.Cancel();
        if (tours_) tours_->Dispose();
        if (fragments_) fragments_->Dispose();
        tours_.reset();
        fragments_.reset();
    }
    DESCRIBED(ArtistCollectionGlobalInstaller, _installType, _collectionRootCanvasPrefab,
              _artistCollectionFlyEffectPrefab, _tutorialConfigDic)

private:
    static void RegisterSignal(ContainerBuilder& builder) {
        DeclareSignal<OnNewArtistComplete>(builder);
        DeclareSignal<OnRewardArtistFragment>(builder);
        DeclareSignal<OnResetArtistFragment>(builder);
        DeclareSignal<OnResetTempRewardItems>(builder);
        DeclareSignal<OnResetNewArtistList>(builder);
        DeclareSignal<OnResetTempArtist>(builder);
        DeclareSignal<OnExchangeArtistSticker>(builder);
        DeclareSignal<OnCollectionRevealPopupClose>(builder);
        DeclareSignal<OnPlayedEffectForArtistSticker>(builder);
        DeclareSignal<OnExchangeArtistStickerComplete>(builder);
        DeclareSignal<OnStickerStarChanged>(builder);
        DeclareSignal<OnPlayCollectionRewardEffect>(builder);
        DeclareSignal<OnTutorialPopupClose>(builder);
        DeclareSignal<OnCollectionAnnouncePopupClose>(builder);
        DeclareSignal<OnRewardTempArtist>(builder);
    }

    engine::Task<> CheckAndInjectOthers(engine::CancelToken) {
        constexpr double kPatience = 10;  // seconds
        auto& manager = resolver_->Resolve<IArtistCollectionManager>();
        auto& signalBus = resolver_->Resolve<SignalBus>();
        const auto* tour = resolver_->TryResolve<TutorialConfiguration>(CollectionTour::tut_result_unlock_feature);
        const double end = engine::TheClock().Real() + kPatience;
        co_await engine::Until([&] { return manager.IsInitialized() || engine::TheClock().Real() >= end; });
        if (!manager.IsInitialized()) co_return LogV2::LogError("ArtistCollectionManager initialization timed out.");
        tours_ = std::make_unique<ArtistCollectionTutController>(manager, signalBus, tour, *resolver_);
        fragments_ = std::make_unique<FragmentManager>(manager, signalBus);
    }

    bool isReal_ = false;
    Container* resolver_ = nullptr;
    ArtistCollectionTemplates templates_;
    std::unique_ptr<ArtistCollectionTutController> tours_;
    std::unique_ptr<FragmentManager> fragments_;
    engine::CancelSource life_;
};

// Adds the album's parts to one kind of scene: the play, the result or home.
class ArtistCollectionSceneInstaller : public ScriptableObjectInstaller {
public:
    enum class InstallerType : int { Gameplay = 0, Result = 1, Home = 2 };

    InstallerType _installerType = InstallerType::Gameplay;
    engine::Ref<engine::Entity> _collectionStickerPrefab, _collectionPackParticle;
    engine::Ref<FragmentIngameUI> _fragmentIngameUIPrefab;
    engine::Ref<CollectionResultCanvas> _collectionResultCanvasPrefab;

    void Install(ContainerBuilder& builder) override {
        DeclareSignals(builder);
        ScriptableObjectInstaller::Install(builder);
        if (_installerType != InstallerType::Gameplay) return;
        builder.Register<ArtistCollectionGameplayHandler>(
            Lifetime::Scoped,
            [prefabs = CollectionTilePrefabs{_collectionStickerPrefab, _collectionPackParticle}](Container& scope) {
                return std::make_shared<ArtistCollectionGameplayHandler>(scope.TryResolve<IArtistCollectionManager>(),
                                                                         scope.Resolve<SignalBus>(), prefabs);
            });
    }

    void OnContainerBuilt(Container& resolver) override {
        resolver.TryResolve<ArtistCollectionGameplayHandler>();
        auto* manager = resolver.TryResolve<IArtistCollectionManager>();
        if (!manager || !manager->IsInitialized()) return;
        if (_installerType == InstallerType::Gameplay) manager->SetIngameArtistFragment(0);
        if (!manager->IsEnable()) return;  // there is nothing to show yet
        if (_fragmentIngameUIPrefab) resolver.Instantiate(_fragmentIngameUIPrefab->Owner());
        if (_collectionResultCanvasPrefab) resolver.Instantiate(_collectionResultCanvasPrefab->Owner());
        const ArtistCollectionManager* album = ArtistCollectionManager::Instance();
        if (_installerType == InstallerType::Home && album && album->Templates().FloatingButton)
            resolver.Instantiate(album->Templates().FloatingButton->Owner().Root());
    }
    DESCRIBED(ArtistCollectionSceneInstaller, _installerType, _collectionStickerPrefab, _collectionPackParticle,
              _fragmentIngameUIPrefab, _collectionResultCanvasPrefab)

private:
    void DeclareSignals(ContainerBuilder& builder) const {
        if (_installerType != InstallerType::Gameplay) return;
        DeclareSignal<ArtistCollectionGameplaySetupSignal>(builder);
        DeclareSignal<OnArtistCollectionFragmentHitSignal>(builder);
        DeclareSignal<TileSetupSignal>(builder);
        DeclareSignal<TileHitSignal>(builder);
    }
};
DESCRIBED_ENUM(ArtistCollectionSceneInstaller::InstallerType, Gameplay, Result, Home)

}  // namespace game
