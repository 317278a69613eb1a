#include "game/themes/backgrounds/ChangeSpriteByEvent.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"

namespace game {

void ChangeSpriteByEvent::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::ChangeSprite, {this, &ChangeSpriteByEvent::OnMoodChange});
    SetSpriteTile(GlobalService::Instance().bgIdxMoodChange);
}

void ChangeSpriteByEvent::OnMoodChange(const Message& message) const { SetSpriteTile(message.data.Or(-1)); }

void ChangeSpriteByEvent::SetSpriteTile(int index) const {
    if (!spriteTile || index < 0 || index >= std::ssize(arrSprTile)) return;
    spriteTile->sprite = arrSprTile[static_cast<std::size_t>(index)];
}

}  // namespace game
