#include "game/liveops/lavaquest/widgets/TextureMaskSizeUpdater.h"

#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"

namespace game {

void TextureMaskSizeUpdater::OnLateFrame() {
    auto* image = Owner().Get<engine::Image>();
    if (!image || !image->material) return;
    engine::Material& material = image->OwnMaterial();
    material.Set("_CurrentSize", engine::Vec4(image->Box().Size(), 0, 0));
    material.Set("_TextureSize", engine::Vec4(_textureSize, 0, 0));
}

}  // namespace game
