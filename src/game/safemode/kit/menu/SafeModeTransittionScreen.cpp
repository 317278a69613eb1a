/*
 * Swaps the active screen when an event asks for it, at the moment the cover is opaque: fade in,
 * Change, fade out.
 */
#include "game/safemode/kit/menu/SafeModeTransittionScreen.h"

#include "engine/base/Log.h"
#include "engine/ui/UiTweens.h"

namespace game::safemode {

void SafeModeTransittionScreen::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::ChangeScreenWithTransition,
                                    {this, &SafeModeTransittionScreen::OnChangeScreen});
    // A default without an entry gets an empty one here, so the reference may be null.
    _currentScreen = screens[defaultScene];
}

void SafeModeTransittionScreen::OnChangeScreen(const EventData& data) {
    const double half = transitionDuration * 0.5;
    // Stops an earlier fade, so that two tweens do not drive the same alpha.
    engine::TheTweens().Kill(*canvasGroup);
    canvasGroup->alpha = 0;
    // The data is copied because this runs after the handler has returned.
    const auto change = [this, data, half] {
        Change(data);
        engine::FadeTo(*canvasGroup, 0, half);
    };
    engine::FadeTo(*canvasGroup, 1, half).OnComplete({*this, change});
}

void SafeModeTransittionScreen::Change(const EventData& data) {
    const auto* name = Payload<SafeModeScreenName>(data);
    if (!name) return engine::LogWarning("Invalid data for ChangeScreenWithTransition event");
    const auto screen = screens.find(*name);
    if (screen == screens.end()) return engine::LogWarning("Screen not found: " + engine::KeyToText(*name));
    if (_currentScreen) _currentScreen->SetActive(false);
    _currentScreen = screen->second;
    if (_currentScreen) _currentScreen->SetActive(true);
}

}  // namespace game::safemode
