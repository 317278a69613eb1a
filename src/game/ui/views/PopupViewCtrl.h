#pragma once
#include "game/ui/views/SVManager.h"

namespace game {

struct Message;

// The layer of popups. There is one.
class PopupViewCtrl : public SVManager {
public:
    static PopupViewCtrl* API();  // null without one
    static void Close();          // what it shows
    DESCRIBED(PopupViewCtrl)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnMergeSceneShowLoading(const Message& message);
};

}  // namespace game
