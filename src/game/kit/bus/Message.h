#pragma once
#include "engine/base/types/Any.h"
#include "game/kit/bus/MessageBusType.h"

namespace game {

// One announcement. What `data` holds is agreed between those who send and those who receive its type.
struct Message {
    MessageBusType messageType = MessageBusType::NONE;
    engine::Any data;
};

}  // namespace game
