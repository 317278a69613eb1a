/*
 * Registers the services that the whole game shares, and the signals they send. The code's own
 * registrations come first, then those of the installer assets, in list order.
 */
#include "game/app/scopes/ProjectRootLifetimeScope.h"

#include "game/assets/sequences/LoadingProcess.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/logging/ILogger.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/songs/play/SongPlayService.h"

namespace game {

void ProjectRootLifetimeScope::Configure(ContainerBuilder& builder) {
    RootLifetimeScope::Configure(builder);
    RegisterSignalBus(builder);
    DeclareSignal<ToastSignal>(builder);
    DeclareSignal<LoadingProcessSequenceStartSignal>(builder);
    // Transient gives whoever asks a builder of their own, while the singletons below are shared
    // and asked for by interface.
    builder.Register<LoadingProcessBuilder>(Lifetime::Transient);
    builder.Register<GenericLogger>(Lifetime::Singleton).As<ILogger>();
    builder.Register<FileUtils>(Lifetime::Singleton).As<IFileUtility>();
    builder.Register<SongPlayService>(Lifetime::Singleton).As<ISongPlayService>();
    for (const engine::Ref<ScriptableObjectInstaller>& installer : scriptableObjectInstallers) {
        // An empty slot in the list is skipped.
        if (installer) installer->Install(builder);
    }
}

}  // namespace game
