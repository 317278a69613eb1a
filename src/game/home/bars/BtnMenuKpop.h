#pragma once
#include "game/home/bars/TabButton.h"

namespace game {

// The tab button of the K-pop skin: it looks the same whether its tab is shown or not.
class BtnMenuKpop : public TabButton {
    DESCRIBED(BtnMenuKpop)
    void OnEnabled() override;
};

}  // namespace game
