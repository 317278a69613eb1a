#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

// The preference that counts the caught boxes until they are opened, also when the song is left or the game ends.
inline constexpr const char* kUnopenedBoxes = "UNOPENED_GIFT_BOXES";

// The data of the view BoxEventCollecting.
struct BoxCollectData {
    engine::Delegate<void()> OnClose;  // once the box is claimed
};

}  // namespace game
