#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game {

// How a note of the older play scene judges its tap.
class NoteSimple : public engine::Component {
public:
    enum Judgement : int { kBad = 1, kGood = 2, kPerfect = 3 };
    float centerNotePos = 0;  // from its place up to the middle that is judged

    // `vecPerfect` is the place on the perfect line, `pressLocation` that of the finger.
    int GetModePerfect(engine::Vec3 vecPerfect, engine::Vec3 pressLocation) const;
    DESCRIBED(NoteSimple, centerNotePos)
};

}  // namespace game
