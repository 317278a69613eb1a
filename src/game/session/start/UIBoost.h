#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

// The older presentation of a song before it begins. Takes one of each boost that is chosen on it.
class UIBoost : public engine::Component {
public:
    engine::Ref<engine::Label> textSongName, textArtist, textHighscore;
    std::vector<engine::Ref<engine::Entity>> stars, crowns;
    engine::Ref<engine::Entity> grayStars, grayCrowns;  // their children stand where those are not earned yet
    bool isMultiplierSelected = false, isShieldSelected = false, isCheckpointSelected = false;

    void InitBoostUI();
    void UseBoost();

    DESCRIBED(UIBoost, textSongName, textArtist, textHighscore, stars, crowns, grayStars, grayCrowns,
              isMultiplierSelected, isShieldSelected, isCheckpointSelected)

private:
    void OnCreated() override;
    void ShowMarks(int star, int crown) const;
};

}  // namespace game
