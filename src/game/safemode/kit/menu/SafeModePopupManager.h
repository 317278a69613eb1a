#pragma once
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/menu/SafeModePopup.h"

namespace game::safemode {

// Opens the popups below its object by name.
class SafeModePopupManager final : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;  // before the popups come by themselves
    void ShowPopup(PopupName name);
    DESCRIBED(SafeModePopupManager)

private:
    void OnCreated() override;
    void OnShowPopup(const EventData& data);
    std::map<PopupName, engine::Ref<SafeModePopup>> _popups;
};

}  // namespace game::safemode
