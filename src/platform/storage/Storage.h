#pragma once
#include "engine/base/events/Delegate.h"

namespace platform {

// Where the player's own files are, and whether the game may read them. Settings:
//
//     storage.drives       folders, joined by ":"; unless set, the player's home and what is plugged in
//     storage.permission   Granted or Denied; ShouldAsk and WillDeny are still open: the player agrees when asked, or
//                          refuses
//
// The phone remembers the answer, which the player may change in its settings, in the preference
// "storage.permission.answer". Who has refused is asked a second time, but no third.
class Storage {
public:
    enum : int { Denied = 0, Granted = 1, ShouldAsk = 2 };

    static std::string Documents();
    static std::string GetExternalDrives();
    static int CheckPermission();
    // `known` is what the player answered before. The answer may come later, and on another thread. ShouldAsk: the
    // player has refused, and may be asked again.
    static void RequestPermission(int known, const engine::Delegate<void(int)>& answered);
    static void OpenPermissionSettings();
};

}  // namespace platform
