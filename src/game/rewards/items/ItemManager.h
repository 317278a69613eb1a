#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Particles;
class Sprite;
class SpriteRenderer;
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

// Shows an item's icon on whichever of its targets are set. An unknown item changes nothing.
class ItemIconView : public engine::Component {
public:
    std::string _itemId;
    engine::Ref<engine::Image> _uiImage;
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Particles> _particleSystem;

    void SetItem(std::string itemId);
    DESCRIBED(ItemIconView, _itemId, _uiImage, _spriteRenderer, _particleSystem, SetItem)

private:
    void OnFirstFrame() override { SetItem(_itemId); }
};

}  // namespace game
