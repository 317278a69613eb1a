#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The account's events in their older form: a session and a time, without the gateway's envelope. Both forms share the
// session, and tell of the first start only once between them. Unused in the game.
struct TovPassportEvent {
    static void LogFirstTimeOpen();
    static void LogAppOpen();
    static void LogAppClose();  // reports how the last run ended
    static void LogLoginSocial();
    static void LogLogoutSocial();
    static void PauseApp();
};

}  // namespace game
