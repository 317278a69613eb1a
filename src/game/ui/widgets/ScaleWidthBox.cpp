/*
 * Resizes the image's box on each frame, so a new sprite or factor takes effect without a call.
 */
#include "game/ui/widgets/ScaleWidthBox.h"

#include "engine/base/math/Math.h"
#include "engine/ui/Image.h"

namespace game {

void ScaleWidthBox::OnFrame() {
    const auto* image = Owner().Get<engine::Image>();
    if (image && image->sprite) image->Box().SetSize(image->NativeSize() * engine::Vec2(x, y));
}

}  // namespace game
