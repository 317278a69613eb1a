#pragma once
#include "engine/time/Task.h"

namespace platform {

// The entries that a long press on the app's icon offers. This machine has no launcher: the journal notes them, and the
// phone's fact "shortcut" says which one the app was opened through.
struct ShortcutLauncher {
    static std::string GetPendingShortcut();  // empty for none; it is told once
    static void AddDynamicShortcut();
    static void RemoveAllDynamicShortcut();
};

// The store's own dialog for a review. Each step answers an error code, the phone's fact "review"; 0 is none.
struct ReviewManager {
    static engine::Task<int> RequestReviewFlow();
    static engine::Task<int> LaunchReviewFlow();
};

}  // namespace platform
