/*
 * Fills one icon from its configuration. Init takes the picture from the sprite cache, while
 * LoadImg loads one as an asset and leaves the label alone.
 */
#include "game/app/loading/LoadingIconView.h"

#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/config/remote/MenuSettings.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

// An entry without an address needs no picture and counts as ready; Init then keeps the present
// sprite and sets only the label.
bool LoadingIconView::HasPicture(const LoadingIconConfig& icon) {
    return icon.imageUrl.empty() || ImageFactory::Contains(icon.imageUrl);
}

void LoadingIconView::Init(const LoadingIconConfig& config) {
    if (!HasPicture(config)) return;
    if (icon && !config.imageUrl.empty()) icon->sprite = ImageFactory::GetWithoutCheck(config.imageUrl);
    ChangeLabel(config.label);
}

void LoadingIconView::ChangeLabel(const std::string& text) const {
    if (labelContainer) labelContainer->SetActive(!text.empty());
    if (label) label->text = text;
}

engine::Task<> LoadingIconView::LoadImg(std::string resource) {
    const engine::Ref<engine::Sprite> sprite = co_await engine::TheAssets().LoadLater<engine::Sprite>(resource);
    // A failed load keeps the old sprite.
    if (icon && sprite) icon->sprite = sprite;
}

}  // namespace game
