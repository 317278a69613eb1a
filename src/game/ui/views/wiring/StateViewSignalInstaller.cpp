/*
 * Declares CloseAllPopupSignal in the container it is given, the signal to which
 * SV_Root_EventMediator subscribes.
 */
#include "game/ui/views/wiring/StateViewSignalInstaller.h"

#include "game/kit/signals/SignalBusRegistration.h"
#include "game/ui/views/SVTypes.h"

namespace game {

void StateViewSignalInstaller::Install(ContainerBuilder& builder) { DeclareSignal<CloseAllPopupSignal>(builder); }

}  // namespace game
