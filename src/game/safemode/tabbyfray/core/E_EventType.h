#pragma once
#include "engine/base/types/Type.h"

namespace game::tabbyfray {

// What the parts of the cat game tell each other. Beside each stands what it carries.
enum class E_EventType : std::int32_t {
    E_Rhythm_Monster_Dead,   // Ref<RhythmCreateEnemy>: the dying one
    E_Boss_Gruffpaw_AtkTip,  // bool: the warning of his charge is shown
    E_SceneLoadChange,       // float: progress, 1 at the end
    E_Input_P,
    E_Input_U,
    E_Input_Horizontal,   // float, every frame
    E_Input_Vertical,     // float, every frame
    E_Rhythm_Trigger,     // E_RhythmToAction, in the yard E_RhythmToAttack: the command of the bar that ended
    E_Rhythm_StartorEnd,  // bool: the command loop runs
    E_Fever_Change,       // int
    E_MoveStepChange,     // int: steps that the hero has taken
    E_Level_End,
    E_Language_Switch,
    E_Player_StateChange,  // E_PlayerState
    E_Player_Move_Start,
    E_Player_Move_End,
    E_Player_Attack,     // int: the step he stands at
    E_Player_Hp_Change,  // HpInfo
    E_Player_GetDamage,
    E_Player_Die
};

// Comes with E_Player_Hp_Change.
struct HpInfo {
    int current = 0, max = 0;
};

}  // namespace game::tabbyfray
