#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class SongCardUGUI;
class VisualState;

// A button that a feature puts on a card.
class SongCardButton : public engine::Component {
public:
    engine::Ref<VisualState> _visualState;
    engine::Ref<engine::Button> _lockedButton, _unlockedButton;
    std::string placementID;
    engine::Delegate<void()> OnLockedButtonClick, OnUnlockedButtonClick;

    void Init(SongCardUGUI& songCard);
    int State() const;  // -1 without a visual state
    void SetSate(int state, const engine::Any& stateData);
    virtual void SetUpStateData(int /*state*/, const engine::Any& /*stateData*/) {}

    DESCRIBED(SongCardButton, _visualState, _lockedButton, _unlockedButton, placementID)

protected:
    void OnCreated() override;
    engine::Ref<SongCardUGUI> _songCard;
};

}  // namespace game
