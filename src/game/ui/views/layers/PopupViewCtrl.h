#pragma once
#include "game/ui/views/layers/SoleViewCtrl.h"

namespace game {

struct Message;

// The layer of popups.
class PopupViewCtrl : public SoleViewCtrl<PopupViewCtrl, TypeView::POPUP> {
    DESCRIBED(PopupViewCtrl)

private:
    void OnCreated() override;
    void OnMergeSceneShowLoading(const Message& message);
};

}  // namespace game
