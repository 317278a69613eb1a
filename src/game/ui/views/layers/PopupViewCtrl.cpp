#include "game/ui/views/layers/PopupViewCtrl.h"

#include "game/kit/bus/MessageBus.h"

namespace game {

void PopupViewCtrl::OnCreated() {
    SoleViewCtrl::OnCreated();
    if (API() != this) return;
    MessageBus::Instance().Subscribe(MessageBusType::OnMergeSceneShowLoading,
                                     {this, &PopupViewCtrl::OnMergeSceneShowLoading});
}

// A song begins: nothing that waited in the menu, or was being made for it, may come now.
void PopupViewCtrl::OnMergeSceneShowLoading(const Message& /*message*/) {
    DropQueue();
    SV_Root::Instance().DropLoadingPopup();
    Close();
}

}  // namespace game
