/*
 * Switches the lit background at once and slides the handle over 0.3 seconds.
 */
#include "game/ui/widgets/SlideToggle.h"

#include "engine/base/math/Math.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/RectBox.h"

namespace game {

void SlideToggle::SetState(bool on) {
    isOn = on;
    if (BGOn) BGOn->SetActive(on);
    if (!handle) return;
    // Pivot and anchors move together, so at 0 the handle's left edge meets the parent's left edge
    // and at 1 the right edges meet, whatever its width.
    const auto put = [box = handle](const float& x) {
        box->SetPivot({x, 0.5f});
        box->SetAnchors({x, 0.5f}, {x, 0.5f});
        box->SetAnchoredPosition(engine::Vec2(0));
    };
    slide_.Kill();
    // Starts from the present pivot, so a flip in mid-slide turns back without a jump.
    slide_ = engine::TweenOf<float>(*handle, [box = handle] { return box->Pivot().x; }, put, on ? 1.0f : 0.0f, 0.3);
}

}  // namespace game
