/*
 * Registers the view root and the transition manager with a scope's container as ready-made
 * instances, then lets the signal installer add its own part; a reference left unset is skipped.
 */
#include "game/ui/views/wiring/SV_MonoInstaller.h"

#include "game/ui/transitions/SV_TransitionManager.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/wiring/StateViewSignalInstaller.h"

namespace game {

void SV_MonoInstaller::Install(ContainerBuilder& builder) {
    MonoInstaller::Install(builder);
    if (_sv_root) builder.RegisterInstance(*_sv_root);
    if (_transitionManager) builder.RegisterInstance(*_transitionManager).As<ITransitionManager>();
    if (_signalInstaller) _signalInstaller->Install(builder);
}

}  // namespace game
