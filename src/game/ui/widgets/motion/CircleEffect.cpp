/*
 * Hides the icon, fades it in after 2.5 seconds, and only then starts the endless fade between 1
 * and 0.2.
 */
#include "game/ui/widgets/motion/CircleEffect.h"

#include "engine/motion/Tween.h"
#include "engine/ui/UiTweens.h"

namespace game {

using engine::LoopKind;

void CircleEffect::OnFirstFrame() {
    if (!handIcon) return;
    handIcon->color.a = 0;
    engine::FadeTo(*handIcon, 1, 0.5)
        .SetDelay(2.5)
        .OnComplete({*this, [this] { engine::FadeTo(*handIcon, 0.2f, duration).SetLoops(-1, LoopKind::Yoyo); }});
}

}  // namespace game
