/*
 * Moves the shown part of a texture by speed times frame time, after setting the texture to repeat
 * so that the part can run past its edge.
 */
#include "game/effects/designer/motion/RawImageScroller.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/RawImage.h"
#include "game/effects/Showing.h"

namespace game {

using engine::TheClock;

void RawImageScroller::OnCreated() {
    if (!_rawImage) _rawImage = Owner().Get<engine::RawImage>();
    if (!_rawImage) {
        engine::LogWarning("[RawImageScroller] RawImage is not assigned.");
        SetEnabled(false);
    } else if (_rawImage->texture) {
        _rawImage->texture->SetRepeats(true);
    }
}

void RawImageScroller::OnFrame() {
    if (!_rawImage) return;
    engine::Rect& part = _rawImage->part;
    // On a repeating texture a shift by 1 looks the same, so wrapping keeps the offset small
    // without a jump.
    part.x = Wrapped(part.x + _scrollSpeedX * TheClock().delta, 1);
    part.y = Wrapped(part.y + _scrollSpeedY * TheClock().delta, 1);
}

}  // namespace game
