#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class CanvasGroup;
}  // namespace engine

namespace game::safemode {

enum class PopupName : int { Pause = 0, GameOver = 1, Setting = 2 };
DESCRIBED_ENUM(PopupName, Pause, GameOver, Setting)

// A popup that comes whenever its object is switched on. It moves on while the game's time stands still.
class SafeModePopup : public engine::Component {
public:
    PopupName popupName = PopupName::Pause;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Entity> _content;
    engine::Ref<engine::Button> _closeButton;

    void Show();
    void Hide();
    void ResetUI();
    DESCRIBED(SafeModePopup, popupName, _canvasGroup, _content, _closeButton, Show, Hide)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    void StopMoving();
    void SetUsable(bool on);
};

}  // namespace game::safemode
