#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Marks the object below which a double note keeps its effects.
class DoubleNoteParticle final : public engine::Component {
    DESCRIBED(DoubleNoteParticle)
};

}  // namespace game::vellotap
