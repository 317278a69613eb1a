#include "game/session/GameplayLifetimeScope.h"

#include "game/config/features/FeatureConfig.h"
#include "game/effects/combo/ComboManager.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/events/EventService.h"
#include "game/session/SessionSignals.h"
#include "game/session/handlers/PostGameplayInstaller.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/session/losing/chain/ReviveProcesses.h"
#include "game/session/progress/GameplayProgressBar.h"
#include "game/session/tutorials/GameplayTutorialManager.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/loading/TemplateThemes.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/TileSignals.h"
#include "game/tutorial/mechanics/TutorialAdapter.h"

namespace game {

void GameplayLifetimeScope::Configure(ContainerBuilder& builder) {
    RegisterSignalBus(builder);
    DeclareSignal<ApplyThemeSignal>(builder);
    DeclareSignal<ArtistCollectionGameplaySetupSignal>(builder);
    DeclareSignal<CameraLoseProgressCompleteSignal>(builder);
    DeclareSignal<GameplayReadySignal>(builder);
    DeclareSignal<MidiParsedSignal>(builder);
    DeclareSignal<MisSyncedNoteRemovedSignal>(builder);
    DeclareSignal<PerfectLineSnapSignal>(builder);
    DeclareSignal<PlayerFailSignal>(builder);
    DeclareSignal<ReplaySignal>(builder);
    DeclareSignal<ReviveContinueSignal>(builder);
    DeclareSignal<ReviveSignal>(builder);
    DeclareSignal<ShowReviveAdsPopupSignal>(builder);
    DeclareSignal<ShowTutorialRequestSignal>(builder, true);
    DeclareSignal<SongEndEffectSignal>(builder);
    DeclareSignal<SpamNoteCameraShakeSignal>(builder);
    DeclareSignal<SpamNoteCameraZoomSignal>(builder);
    DeclareSignal<StageChangedSignal>(builder);
    DeclareSignal<StartCameraZoomSignal>(builder);
    DeclareSignal<StopCameraZoomSignal>(builder);
    DeclareSignal<ThemeUnlockCompletedSignal>(builder);
    DeclareSignal<ThemeUnlockRequestSignal>(builder);
    DeclareSignal<TileHitSignal>(builder);
    DeclareSignal<TileSetupSignal>(builder);
    DeclareSignal<TilesetAppliedSignal>(builder);
    if (!ISceneRootScopeAdapter::Current()) {  // else they go to all scenes
        DeclareSignal<GamePlayStartSignal>(builder);
        DeclareSignal<MilestoneRewardSongStartedSignal>(builder);
    }
    builder.Register<GameplayTutorialManager>(Lifetime::Scoped).As<ITutorialManager<MusicTut>>();
    builder.RegisterEntryPoint<TutorialAdapter>();
    if (auto* shop = Owner().GetBelow<ThemeShop>(engine::Inactive::Include)) {
        builder.RegisterInstance(*shop).As<IThemeManager, IThemeMoodProvider>().AsSelf();
    }
    if (auto* cosmetics = Owner().GetBelow<CosmeticController>()) builder.RegisterInstance(*cosmetics);
    builder.Register<TemplateThemeManager>(Lifetime::Scoped);
    const bool snaps = Singleton::FeatureConfig().SnapPerfectZone.IsEnabled();
    if (auto* judge = !snaps ? nullptr : engine::TheWorld().FindAny<NoteHitPrecisionLogic>(engine::Inactive::Include)) {
        builder.RegisterInstance(*judge).As<ISnapPosition>();
    }
    if (auto* combos = Owner().GetBelow<ComboManager>(engine::Inactive::Include)) {
        builder.RegisterInstance(*combos).As<IComboProgress, IValueProvider>().AsSelf();
    }
    RegisterOnGameLoseProcesses(builder);
    InstallPostGameplay(builder);
    SceneLifetimeScope::Configure(builder);
}

void GameplayLifetimeScope::SetupProgressBarVariant() {
    const auto& feature = Singleton::FeatureConfig().NewProgressBar;
    const ProgressBarVariant wanted = feature.IsEnabled() ? feature.Config().Variant : ProgressBarVariant::Old;
    const engine::Ref<GameplayProgressBar> chosen = progressBars[wanted];
    if (!chosen) return;
    chosen->Owner().SetActive(true);
    for (const auto& [variant, bar] : progressBars) {
        if (bar && bar != chosen) engine::Destroy(bar->Owner());
    }
    if (EventService::Instance().HasProgressBarOverride(EventService::GetEventName())) TakeBarOfEvent(chosen);
}

engine::Task<> GameplayLifetimeScope::TakeBarOfEvent(engine::Ref<GameplayProgressBar> usual) {
    const auto bar = co_await EventService::LoadProgressBarTemplateAsync(EventService::GetEventName(), LifeToken());
    if (!bar || !usual) co_return;
    engine::Entity* place = usual->Owner().Parent();
    engine::Destroy(usual->Owner());
    GetContainer()->Instantiate(bar->Owner().Root(), place);
}

}  // namespace game
