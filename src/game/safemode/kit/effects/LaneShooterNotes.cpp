/*
 * Holds the one LaneShooterNotes object that the lane-shooter and its effects share.
 */
#include "game/safemode/kit/effects/LaneShooterNotes.h"

#include "engine/base/PerRun.h"

namespace game::safemode {

LaneShooterNotes& TheLaneShooterNotes() {
    static engine::PerRun<LaneShooterNotes> notes;
    return *notes;
}

}  // namespace game::safemode
