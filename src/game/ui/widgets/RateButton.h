#pragma once
#include "engine/scene/Component.h"

namespace game {

// Opens the game's page in the store.
class RateButton : public engine::Component {
public:
    void OpenExternalRatingUI();
    DESCRIBED(RateButton, OpenExternalRatingUI)
};

}  // namespace game
