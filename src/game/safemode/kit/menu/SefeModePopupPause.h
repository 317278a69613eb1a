#pragma once
#include "game/safemode/kit/menu/SafeModePopup.h"

namespace game::safemode {

// The popup of a paused play.
class SefeModePopupPause final : public SafeModePopup {
    DESCRIBED(SefeModePopupPause)
};

}  // namespace game::safemode
