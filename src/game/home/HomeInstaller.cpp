#include "game/home/bars/BottomBarSignals.h"
#include "game/home/list/HomeListSignals.h"
#include "game/kit/scopes/Installer.h"
#include "game/kit/signals/SignalBusRegistration.h"

namespace game {

// What the scope of the home screen adds to the game's: a signal bus, and the signals that stay at home.
class HomeInstaller : public MonoInstaller {
public:
    void Install(ContainerBuilder& builder) override {
        MonoInstaller::Install(builder);
        RegisterSignalBus(builder);
        DeclareSignal<SetupBottomBarSignal>(builder);
        DeclareSignal<BotItemTimerNotification>(builder);
        DeclareSignal<HomeSongListFilterSignal>(builder);
    }
    DESCRIBED(HomeInstaller)
};

}  // namespace game
