#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"
#include "game/safemode/kit/midi/SafeModeNoteData.h"

namespace game::safemode {

// The kinds of blocks in the lane-shooter.
enum class TypeBlock : int { Red = 0, Blue = 1, Diamond = 2, X2 = 3 };
DESCRIBED_ENUM(TypeBlock, Red, Blue, Diamond, X2)

// What the lane-shooter tells the shared effects. The game raises the event for each note, some time before it is due,
// and says how large its screen is.
struct LaneShooterNotes {
    engine::Event<const SafeModeNoteData&> notePrepare;
    engine::Vec2 screenSize{0};  // units
};
LaneShooterNotes& TheLaneShooterNotes();

}  // namespace game::safemode
