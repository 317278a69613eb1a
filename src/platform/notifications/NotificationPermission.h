#pragma once
#include "engine/time/Task.h"

namespace platform {

// Stands in for the phone's permission to show notifications (`phone.notifications`).
struct NotificationPermission {
    static void RegisterChannel(const std::string& id, const std::string& name, const std::string& description);
    static bool IsDecided();
    static bool IsGranted();
    static engine::Task<bool> Request();  // the player's answer, with the next frame; the phone remembers it
};

}  // namespace platform
