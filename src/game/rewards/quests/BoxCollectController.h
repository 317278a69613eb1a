#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

// The data of the view BoxEventCollecting.
struct BoxCollectData {
    engine::Delegate<void()> OnClose;  // once the box is claimed
};

}  // namespace game
