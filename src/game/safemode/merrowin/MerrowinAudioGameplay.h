#pragma once
#include "game/safemode/kit/play/SafeModeAudioGameplay.h"

namespace game::merrowin {

class MerrowinAudioGameplay final : public safemode::SafeModeAudioGameplay {
    DESCRIBED(MerrowinAudioGameplay)
};

}  // namespace game::merrowin
