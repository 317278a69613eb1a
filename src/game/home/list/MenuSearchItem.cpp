#include "game/home/list/MenuSearchItem.h"

#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

void MenuSearchItem::OnSearchClick() const {
    MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::DISCOVERY});
}

}  // namespace game
