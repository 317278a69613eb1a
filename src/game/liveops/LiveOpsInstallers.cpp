#include "engine/base/PerRun.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/notices/CrossPromotionsManager.h"
#include "game/liveops/party/PartyListener.h"
#include "game/liveops/party/PartyManager.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/player/TimeManager.h"

namespace game {

// Gives the game's scope the registry of live events with its signals.
class EventInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override {
        DeclareSignal<RegisterEventBannerSignal>(builder);
        DeclareSignal<UnregisterEventBannerSignal>(builder);
        DeclareSignal<EventBannerChangedSignal>(builder);
        DeclareSignal<RegisterEventProgressBarSignal>(builder);
        DeclareSignal<RegisterEventRevivePopupSignal>(builder);
        builder.RegisterInstance(EventService::Instance());
        builder.RegisterEntryPoint<Session>();
        GameFeatureInstaller::Install(builder);
    }
    DESCRIBED(EventInstaller)

private:
    // The registry listens as long as the scope lives.
    struct Session {
        explicit Session(SignalBus& signalBus) { registry->StartAsync(signalBus); }
        void Dispose() const { registry->Dispose(); }
        EventService* registry = &EventService::Instance();
    };
};

// Starts what remote configuration publishes: parties, in-game popups and promoted apps. They live for the run, while
// the game's scope ends with each visit to the small games.
class RemoteContentInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void OnContainerBuilt(Container&) override {
        static const engine::PerRun<bool> isStarted;
        if (std::exchange(*isStarted, true)) return;
        PartyListener::Listen(PartyManager::Instance());
        PartyManager::Instance().Init([] { return TimeManager::Instance().GameTime(); });
        IngamePopupSystem::Instance().Init();
        CrossPromotionsManager::Instance().Init();
    }
    DESCRIBED(RemoteContentInstaller)
};

}  // namespace game
