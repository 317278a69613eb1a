#pragma once
#include "game/app/stack/SSController.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Says that there are songs to buy. Its data is their number.
class MessageBuyNewSongPopup : public SSController {
public:
    engine::Ref<engine::Label> lbl1, lbl2;  // the text with the number, and the one without

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void ClickOk();
    DESCRIBED(MessageBuyNewSongPopup, lbl1, lbl2, ClickOk)
};

}  // namespace game
