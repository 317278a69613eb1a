#include "game/tiles/older/EventBoxInGameController.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/player/GlobalService.h"
#include "game/themes/decor/Clips.h"
#include "game/tiles/older/BoxAnimation.h"

namespace game {

void EventBoxInGameController::PlayAnimation(engine::Vec3 startPos) const {
    const auto free = std::ranges::find_if(listAnm, [](const auto& box) { return box->canPlay; });
    BoxAnimation& box = free == listAnm.end() ? *listAnm.at(0) : **free;
    box.Owner().SetPosition(startPos);
    box.PlayAnm();
    PlayClip(showBoxCollected);
    const auto boxes = static_cast<std::size_t>(GlobalService::Instance().boxEventInGame);
    text->sprite = sps.at(boxes < sps.size() ? boxes : 1);
}

}  // namespace game
