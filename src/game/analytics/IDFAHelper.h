#pragma once
#include "engine/base/events/FunctionRef.h"

namespace game {

// Where a phone wants the player asked before advertisers may know it. This one never does.
struct IDFAHelper {
    static void CheckAndShowPopupToViewRW(engine::FunctionRef<void()> action, std::string_view /*placement*/) {
        action();
    }
};

}  // namespace game
