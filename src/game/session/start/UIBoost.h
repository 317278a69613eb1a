#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

class StarGroupUI;

// The older presentation of a song before it begins. Takes one of each boost that is chosen on it.
class UIBoost : public engine::Component {
public:
    engine::Ref<engine::Label> textSongName, textArtist, textHighscore;
    engine::Ref<StarGroupUI> stars;  // or crowns, once there is one
    bool isMultiplierSelected = false, isShieldSelected = false, isCheckpointSelected = false;

    void InitBoostUI();
    void UseBoost();

    DESCRIBED(UIBoost, textSongName, textArtist, textHighscore, stars, isMultiplierSelected, isShieldSelected,
              isCheckpointSelected)

private:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace game
