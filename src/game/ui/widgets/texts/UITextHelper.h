#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A debugging aid: logs how many characters its label holds. Unused in the game.
class UITextHelper : public engine::Component {
public:
    engine::Ref<engine::Label> uiText;  // none: its own
    DESCRIBED(UITextHelper, uiText)

private:
    void OnEnabled() override;
};

}  // namespace game
