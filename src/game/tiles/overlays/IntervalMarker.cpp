/*
 * Switches a beat marker between two colours; activating it raises OnMarkerActivated while the
 * entity is still active, then hides it.
 */
#include "game/tiles/overlays/IntervalMarker.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void IntervalMarker::SetActivated(bool activated) {
    _isActivated = activated;
    if (!_spriteRenderer) _spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    _spriteRenderer->color = activated ? _activatedColor : _defaultColor;
    if (activated) OnMarkerActivated();
    Owner().SetActive(!activated);
}

}  // namespace game
