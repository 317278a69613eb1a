#pragma once
#include "engine/base/types/Type.h"

namespace game::safemode {

// The scenes of the small games. A value's name is the address of its scene in the catalogue.
enum class SafeModeSceneName : int {
    EmptyScene = -1,
    SafeMode_Merrowin_Home = 0,
    SafeMode_Merrowin_Gameplay = 1,
    MergeSceneUI_3 = 2,  // home of the main game
    SafeMode_Quillarc_Gameplay = 3,
    SafeMode_Quillarc_Home = 4,
    SafeMode_GameSelection = 5,
    SafeMode_Vellotap_Intro = 6,
    SafeMode_Vellotap_Home = 7,
    SafeMode_Vellotap_Gameplay = 8,
    SafeMode_Vellotap_Result = 9,
    SafeMode_Sableclash_Home = 10,
    SafeMode_Sableclash_Tutorial = 11,
    SafeMode_Sableclash_Livestreamer = 12,
    SafeMode_Sableclash_Cursednight = 13,
    Brawnlark_GamePlay = 14,
    Brawnlark_End = 15,
    Brawnlark_Home = 16,
    SafeMode_Tamborel_Gameplay = 17,
    SafeMode_Tabbyfray_Home = 18,
    SafeMode_Tabbyfray_Level1 = 19,
    SafeMode_Tabbyfray_Level2 = 20,
    SafeMode_Tabbyfray_Level3 = 21,
    SafeMode_Tabbyfray_Level4 = 22,
    SafeMode_Tabbyfray_Level5 = 23,
};
DESCRIBED_ENUM(SafeModeSceneName, EmptyScene, SafeMode_Merrowin_Home, SafeMode_Merrowin_Gameplay, MergeSceneUI_3,
               SafeMode_Quillarc_Gameplay, SafeMode_Quillarc_Home, SafeMode_GameSelection, SafeMode_Vellotap_Intro,
               SafeMode_Vellotap_Home, SafeMode_Vellotap_Gameplay, SafeMode_Vellotap_Result, SafeMode_Sableclash_Home,
               SafeMode_Sableclash_Tutorial, SafeMode_Sableclash_Livestreamer, SafeMode_Sableclash_Cursednight,
               Brawnlark_GamePlay, Brawnlark_End, Brawnlark_Home, SafeMode_Tamborel_Gameplay, SafeMode_Tabbyfray_Home,
               SafeMode_Tabbyfray_Level1, SafeMode_Tabbyfray_Level2, SafeMode_Tabbyfray_Level3,
               SafeMode_Tabbyfray_Level4, SafeMode_Tabbyfray_Level5)

}  // namespace game::safemode
