#include "game/home/bars/BotBtnItem.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/widgets/ScaleAnimBar.h"

namespace game {

void BotBtnItem::SetActive(bool isActive) {
    if (_displayText) _displayText->color = isActive ? engine::Color{1, 1, 1, 1} : inactiveColor;
    if (isActive && _activeBar) _activeBar->PlayAnim(engine::Vec2(Owner().LocalPosition()));
    _button->SetInteractable(!isActive);
    if (_buttonVisualState) _buttonVisualState->SetState(isActive ? 1 : 0);
}

void DiscoveryBotBtnItem::OnEnabled() {
    messages_.Add(MessageBusType::OnChangeSceneType,
                  {*this, [this](const Message& message) {
                       SearchBtn->SetActive(message.data.Or(MergeSceneType::NONE) == MergeSceneType::DISCOVERY);
                   }});
}

void DiscoveryBotBtnItem::OnSearchClick() const { MessageBus::Announce({MessageBusType::OnDiscoverySearch, {}}); }

}  // namespace game
