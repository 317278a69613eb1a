/*
 * Looks up an item's icon and puts it on the image, sprite renderer and particles that are set.
 */
#include "game/rewards/items/ItemIconView.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/ui/Image.h"
#include "game/rewards/items/ItemManager.h"

namespace game {

void ItemIconView::SetItem(std::string itemId) {
    // The id is stored even when no icon is found; the targets then keep the picture they had.
    _itemId = std::move(itemId);
    const engine::Ref<engine::Sprite> icon = ItemManager::GetItemIcon(_itemId);
    if (!icon) return;
    if (_uiImage) _uiImage->sprite = icon;
    if (_spriteRenderer) _spriteRenderer->sprite = icon;
    if (_particleSystem) _particleSystem->sprite = icon;
}

}  // namespace game
