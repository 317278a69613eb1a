/*
 * Keeps the popups below its object by name and shows one when a ShowPopup event asks for it. They
 * are collected before it subscribes, so the first event already finds them.
 */
#include "game/safemode/kit/menu/SafeModePopupManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Entity.h"

namespace game::safemode {

void SafeModePopupManager::OnCreated() {
    for (SafeModePopup* popup : Owner().GetAllBelow<SafeModePopup>(engine::Inactive::Include)) {
        // The first popup of a name is kept; a later one is reported and left as it is.
        if (!_popups.try_emplace(popup->popupName, popup).second) {
            engine::LogWarning("Duplicate popup name: " + engine::KeyToText(popup->popupName));
        } else {
            // Starts it switched off, because switching it on is what plays its opening.
            popup->Owner().SetActive(false);
        }
    }
    SafeModeEventManager::Subscribe(SafeModeEventID::ShowPopup, {this, &SafeModePopupManager::OnShowPopup});
}

void SafeModePopupManager::OnShowPopup(const EventData& data) {
    if (const auto* name = Payload<PopupName>(data)) ShowPopup(*name);
    else engine::LogWarning("Invalid data for ShowPopup event");
}

void SafeModePopupManager::ShowPopup(PopupName name) {
    const auto popup = _popups.find(name);
    if (popup == _popups.end()) return engine::LogWarning("Popup not found: " + engine::KeyToText(name));
    // Switching on an active object wouldn't enable it anew, so Show is called directly.
    if (popup->second->Owner().Active()) popup->second->Show();  // it may be closing
    else popup->second->Owner().SetActive(true);
}

}  // namespace game::safemode
