#pragma once
#include "game/ui/views/SVManager.h"

namespace game {

// The layer of screens. There is one.
class ScreenViewCtrl : public SVManager {
public:
    static ScreenViewCtrl* API();  // null without one
    static void Close();           // what it shows
    DESCRIBED(ScreenViewCtrl)

private:
    void OnCreated() override;
};

}  // namespace game
