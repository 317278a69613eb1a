#pragma once
#include "engine/base/types/Type.h"

namespace game::tabbyfray {

// What a bar's four beats have said.
enum class E_RhythmToAction : std::int32_t { None, Move, Atk, Defense, Rain, SpecialAtk, Error, Count };
// What a bar has said in the practice yard, with its three beats and two drums.
enum class E_RhythmToAttack : std::int32_t { None, CloseCombatAtk, RemoteAtk, Defense };
enum class E_RhythmTapAccuracy : std::int32_t { Miss, Good, Perfect };

}  // namespace game::tabbyfray
