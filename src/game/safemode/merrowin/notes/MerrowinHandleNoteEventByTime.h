/*
 * Gives the shared handler of note events a merrowin type, with no behaviour added.
 */
#pragma once
#include "game/safemode/kit/play/SafeModeHandleNoteEventByTime.h"

namespace game::merrowin {

class MerrowinHandleNoteEventByTime final : public safemode::SafeModeHandleNoteEventByTime {
    DESCRIBED(MerrowinHandleNoteEventByTime)
};

}  // namespace game::merrowin
