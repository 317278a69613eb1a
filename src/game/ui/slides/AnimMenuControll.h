#pragma once
#include "game/ui/slides/MenuAnimItem.h"

namespace game {

// The top and the bottom bar.
class AnimMenuControll : public engine::Component {
public:
    engine::Ref<MenuAnimItem> top, bot;

    void SetTop(bool active) const { top->SetActive(active); }
    void SetBot(bool active) const { bot->SetActive(active); }
    DESCRIBED(AnimMenuControll, top, bot, SetTop, SetBot)
};

}  // namespace game
