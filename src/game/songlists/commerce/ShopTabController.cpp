#include "game/songlists/commerce/ShopTabController.h"

#include "engine/ui/widgets/Toggle.h"

namespace game {

using namespace engine;

void ShopTabController::OnSet(const Any& data) {
    if (data) songsTab->Set(true);
    SwitchTab(data.Or(0));
}

void ShopTabController::SwitchTab(int tab) const {
    tabSongsObj->SetActive(tab == 0);
    tabItemsObj->SetActive(tab != 0);
}

}  // namespace game
