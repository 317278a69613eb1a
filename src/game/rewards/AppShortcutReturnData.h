#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class LaunchedType : int { None = 0, Reward = 1, Mission = 2 };
DESCRIBED_ENUM(LaunchedType, None, Reward, Mission)

// How far the player is who came back by the app's shortcut.
struct AppShortcutReturnData {
    LaunchedType launchedType = LaunchedType::None;
    bool completed = false;
    int currentSongCount = 0;
    int targetSongToReward = 0;
    int lastSongCountShowInPopup = 0;
    bool adsShowedFirstTime = false;
    bool check2ndTime = false;
    DESCRIBED(AppShortcutReturnData, launchedType, completed, currentSongCount, targetSongToReward,
              lastSongCountShowInPopup, adsShowedFirstTime, check2ndTime)
};

}  // namespace game
