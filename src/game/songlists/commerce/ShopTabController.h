#pragma once
#include "engine/scene/Entity.h"
#include "game/home/older/ObjecSceneType.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace game {

// The two pages of the older shop: songs, and items.
class ShopTabController : public ObjecSceneType {
public:
    engine::Ref<engine::Entity> tabSongsObj, tabItemsObj;
    engine::Ref<engine::Toggle> songsTab;

    void OnSet(const engine::Any& data) override;  // the number of the page to open
    void TabSong() { SwitchTab(0); }
    void TabItems() { SwitchTab(1); }
    DESCRIBED(ShopTabController, tabSongsObj, tabItemsObj, songsTab, TabSong, TabItems)

private:
    void SwitchTab(int tab) const;
};

}  // namespace game
