#pragma once
#include "engine/base/events/Event.h"
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// A beat within a held tile. It is activated, and gone, when the finger comes by.
class IntervalMarker : public engine::Component {
public:
    engine::Event<> OnMarkerActivated;
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;  // none: the one beside it
    engine::Color _defaultColor, _activatedColor{0, 1, 0, 1};

    bool IsActivated() const { return _isActivated; }
    void SetActivated(bool activated);
    DESCRIBED(IntervalMarker, _spriteRenderer, _defaultColor, _activatedColor)

private:
    bool _isActivated = false;
};

}  // namespace game
