#pragma once
#include "engine/base/events/Delegate.h"

namespace engine {
class Entity;
}

namespace game {

// The data of popups that point at a place on the screen.
struct MsgTransformPos {
    engine::Ref<engine::Entity> transform;
    bool ValueYN = false;
    engine::Delegate<void()> CallbackYes, CallbackNo;
    std::string ValueString;  // for the menu's tabs: "count|position|width|step"
    std::string Title, Content, YesTxt, NoTxt;
};

}  // namespace game
