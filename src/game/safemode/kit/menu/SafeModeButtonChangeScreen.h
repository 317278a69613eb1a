#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/menu/SafeModeTransittionScreen.h"

namespace game::safemode {

// Lets the button beside it show another screen of the scene.
class SafeModeButtonChangeScreen final : public engine::Component {
public:
    SafeModeScreenName screenName = SafeModeScreenName::Home;
    void ChangeScreen() const;
    DESCRIBED(SafeModeButtonChangeScreen, screenName, ChangeScreen)

private:
    void OnCreated() override;
};

}  // namespace game::safemode
