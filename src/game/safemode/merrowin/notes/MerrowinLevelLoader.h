/*
 * Gives the shared level loader a merrowin type, with no behaviour added.
 */
#pragma once
#include "game/safemode/kit/songs/SafeModeLevelLoader.h"

namespace game::merrowin {

class MerrowinLevelLoader final : public safemode::SafeModeLevelLoader {
    DESCRIBED(MerrowinLevelLoader)
};

}  // namespace game::merrowin
