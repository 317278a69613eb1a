#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class GamePlayCore;

// The ghost of a note in one lane: the first of its parent's children stands in the first lane, and so on.
class GhostNoteOverlay : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _ghostNoteRenderer;
    float _widthScale = 0.9f;

    void Setup(const GamePlayCore& core) const;
    DESCRIBED(GhostNoteOverlay, _ghostNoteRenderer, _widthScale)
};

}  // namespace game
