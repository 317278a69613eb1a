#pragma once
#include "engine/scene/Component.h"
#include "game/kit/screens/Scenes.h"

namespace game {

// Opens a popup, but not in the waiting room of a battle.
class PopupButton final : public engine::Component {
public:
    Scenes popupScene = Scenes::Empty;
    void OpenSpecifiedPopup() const;
    DESCRIBED(PopupButton, popupScene, OpenSpecifiedPopup)
};

}  // namespace game
