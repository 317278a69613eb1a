#pragma once
#include "engine/base/Type.h"

namespace game {

// Screens and popups, by the numbers that data and analytics know them by.
enum class Scenes : int {
    None = 0,
    ResultUI = 4,
    OverloadHardDisk = 23,
    MergeSceneUI_3 = 26,
    ContinuePopupABApr1 = 40,
    GamePlay = 45,
    GamePlayOnline = 46,
    LavaQuest = 110,
};
DESCRIBED_ENUM(Scenes, None, ResultUI, OverloadHardDisk, MergeSceneUI_3, ContinuePopupABApr1, GamePlay, GamePlayOnline,
               LavaQuest)

}  // namespace game
