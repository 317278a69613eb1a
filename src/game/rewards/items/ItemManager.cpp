#include "game/rewards/items/ItemManager.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"

namespace game {

const ItemData* ItemDatabaseSO::GetItemData(const std::string& itemId) const {
    const auto found = _itemDatabase.find(itemId);
    return found == _itemDatabase.end() ? nullptr : &found->second;
}

const ItemDatabaseSO* ItemManager::ItemDatabase() {
    static const engine::PerRun<engine::Ref<ItemDatabaseSO>> database;
    if (!*database) *database = engine::TheAssets().Load<ItemDatabaseSO>("config/ItemDatabaseSO");
    return database->Get();
}

const ItemData* ItemManager::GetItemData(const std::string& itemId) {
    const ItemDatabaseSO* database = ItemDatabase();
    return database ? database->GetItemData(itemId) : nullptr;
}

engine::Ref<engine::Sprite> ItemManager::GetItemIcon(const std::string& itemId) {
    const ItemData* item = GetItemData(itemId);
    return item ? item->Icon : nullptr;
}

void ItemIconView::SetItem(std::string itemId) {
    _itemId = std::move(itemId);
    const engine::Ref<engine::Sprite> icon = ItemManager::GetItemIcon(_itemId);
    if (!icon) return;
    if (_uiImage) _uiImage->sprite = icon;
    if (_spriteRenderer) _spriteRenderer->sprite = icon;
    if (_particleSystem) _particleSystem->sprite = icon;
}

}  // namespace game
