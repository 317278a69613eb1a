/*
 * Gives the cover image its masking material and passes the size of the image's box on to it.
 */
#include "game/songlists/card/decor/SongCardCoverMaskHelper.h"

#include "engine/draw/material/Material.h"
#include "engine/ui/Image.h"

namespace game {

using namespace engine;

void SongCardCoverMaskHelper::OnCreated() {
    if (_image && _material) _image->material = _material;
}

void SongCardCoverMaskHelper::OnLateFrame() {
    if (!_isAutoUpdate || !_image || !_material) return;
    const Vec2 size = _image->Box().Size();
    // The exchange stores the new size and yields the old one, so the material is written only
    // after a change.
    if (std::exchange(lastSize_, size) != size) _image->OwnMaterial().Set("_RectSize", Vec4(size, 0, 0));
}

}  // namespace game
