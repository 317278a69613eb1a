#pragma once
#include "engine/scene/Asset.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

struct ItemData {
    engine::Ref<engine::Sprite> Icon;
    DESCRIBED(ItemData, Icon)
};

// The table of items by their ids (resources/config/ItemDatabaseSO.json).
class ItemDatabaseSO : public engine::Asset {
public:
    std::map<std::string, ItemData> _itemDatabase;
    const ItemData* GetItemData(const std::string& itemId) const;  // null when there is none
    DESCRIBED(ItemDatabaseSO, _itemDatabase)
};

// Looks items up in that table, which is loaded when it is first needed.
struct ItemManager {
    static const ItemDatabaseSO* ItemDatabase();
    static const ItemData* GetItemData(const std::string& itemId);
    static engine::Ref<engine::Sprite> GetItemIcon(const std::string& itemId);
};

}  // namespace game
