#pragma once
#include "game/app/stack/SSController.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Says that there are songs to buy. Its data is how many.
class MessageBuyNewSongPopup : public SSController {
public:
    engine::Ref<engine::Label> lbl1, lbl2;  // with the number, and without

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void ClickOk();
    DESCRIBED(MessageBuyNewSongPopup, lbl1, lbl2, ClickOk)
};

}  // namespace game
