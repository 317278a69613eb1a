/*
 * Sets the x and y scale of the listed objects from a table by device class.
 */
#include "game/ui/widgets/screen/ScaleForIPad.h"

#include "game/ui/widgets/screen/DetectScreenSize.h"

namespace game {

void ScaleForIPad::OnEnabled() {
    // In the order of ScaleScreenType; a new class needs an entry here, or at() throws.
    constexpr std::array kScales{1.27f, 1.7f, 1.05f};
    const float scale = kScales.at(static_cast<std::size_t>(DetectScreenSize::Instance().GetScreenType()));
    for (const engine::Ref<engine::Entity>& object : listScaleObjects) {
        if (object) object->SetLocalScale({scale, scale, 1});
    }
}

}  // namespace game
