#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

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
