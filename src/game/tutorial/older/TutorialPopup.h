#pragma once

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

// The data of the view TutorialPopup, which shows a copy of a control above the dimming, with a word about it.
// Unused in the game.
struct TutorialPopupData {
    engine::Ref<engine::RectBox> rect;
    std::string content;
    engine::Delegate<void()> OnClose = {};
};

}  // namespace game
