/*
 * Finds items and their icons by id in a table asset that is loaded on first use.
 */
#include "game/rewards/items/ItemManager.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Assets.h"

namespace game {

// The pointer leads into the map itself, so it must not be kept beyond the table or the entry.
const ItemData* ItemDatabaseSO::GetItemData(const std::string& itemId) const {
    const auto found = _itemDatabase.find(itemId);
    return found == _itemDatabase.end() ? nullptr : &found->second;
}

const ItemDatabaseSO* ItemManager::ItemDatabase() {
    static const engine::PerRun<engine::Ref<ItemDatabaseSO>> database;
    // A load that gives null is not remembered, so the next call tries again.
    if (!*database) *database = engine::TheAssets().Load<ItemDatabaseSO>("config/ItemDatabaseSO");
    return database->Get();
}

const ItemData* ItemManager::GetItemData(const std::string& itemId) {
    const ItemDatabaseSO* database = ItemDatabase();
    return database ? database->GetItemData(itemId) : nullptr;
}

// The icon is null for an unknown item as well as for a missing table.
engine::Ref<engine::Sprite> ItemManager::GetItemIcon(const std::string& itemId) {
    const ItemData* item = GetItemData(itemId);
    return item ? item->Icon : nullptr;
}

}  // namespace game
