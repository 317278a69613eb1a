/*
 * Ties the signal bus to the view root: between creation and destruction, a CloseAllPopupSignal
 * closes the popups and then the overlays. Construct must come before OnCreated, or nothing is
 * subscribed.
 */
#include "game/ui/views/wiring/SV_Root_EventMediator.h"

#include "game/kit/signals/SignalBus.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void SV_Root_EventMediator::OnCreated() {
    if (_signalBus) _signalBus->Subscribe<CloseAllPopupSignal>({this, &SV_Root_EventMediator::OnCloseAll});
}
void SV_Root_EventMediator::OnDestroyed() {
    if (_signalBus) _signalBus->Unsubscribe<CloseAllPopupSignal>({this, &SV_Root_EventMediator::OnCloseAll});
}
void SV_Root_EventMediator::OnCloseAll(const CloseAllPopupSignal& /*signal*/) {
    SV_Root::Instance().CloseAllPopup();
    SV_Root::Instance().CloseAllView(TypeView::OVERLAY);
}

}  // namespace game
