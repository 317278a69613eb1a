#pragma once
#include <string>

namespace game {

class SignalBus;

// Whoever owns every song gets what songs cost where some were promised.
struct CoinsForSongs {
    static int Worth(int songs);  // 0 while the game has no coins
    static void Pay(int coins, const std::string& reason, SignalBus& signals);
};

}  // namespace game
