#pragma once
#include "engine/base/events/Delegate.h"

namespace game {

// The data of AcceptTermsChatPopUp. That of WarningChatFeaturePopup is an int: the seconds that a restriction lasts.
struct AcceptTermsChatPopupData {
    std::string title, content;
    bool showClose = true;
    engine::Delegate<void()> OnConfirm = {};
};

}  // namespace game
