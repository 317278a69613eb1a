#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/menu/SafeModePopup.h"

namespace game::safemode {

// Lets the button beside it open a popup of the scene.
class SafeModeButtonShowPopup final : public engine::Component {
public:
    PopupName popupName = PopupName::Pause;
    void ShowPopup() const;
    DESCRIBED(SafeModeButtonShowPopup, popupName, ShowPopup)

private:
    void OnCreated() override;
};

}  // namespace game::safemode
