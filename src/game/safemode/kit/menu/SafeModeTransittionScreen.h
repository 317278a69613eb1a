/*
 * Declares a component that maps names to screen entities and keeps one of them current, driven by
 * events rather than by direct calls.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class CanvasGroup;
}

namespace game::safemode {

enum class SafeModeScreenName : int { Home = 0, SelectLevel = 1 };
DESCRIBED_ENUM(SafeModeScreenName, Home, SelectLevel)

// Changes between the screens of one scene while a cover hides them.
class SafeModeTransittionScreen final : public engine::Component {
public:
    std::map<SafeModeScreenName, engine::Ref<engine::Entity>> screens;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    // Covers both fades: 1 gives 0.5 to hide and 0.5 to reveal.
    float transitionDuration = 1;
    SafeModeScreenName defaultScene = SafeModeScreenName::Home;
    DESCRIBED(SafeModeTransittionScreen, screens, canvasGroup, transitionDuration, defaultScene)

private:
    void OnCreated() override;
    void OnChangeScreen(const EventData& data);
    void Change(const EventData& data);
    // May be empty, so it is tested before being switched on or off.
    engine::Ref<engine::Entity> _currentScreen;
};

}  // namespace game::safemode
