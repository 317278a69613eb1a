#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

// Shows before a play which song it is, what there is to beat, and what can be chosen.
class InfoTile : public engine::Component {
public:
    engine::Ref<engine::Label> lbSongTitle, lbHighScore;
    engine::Ref<engine::Label> lbYourScore, lbWorldScore;  // a challenge shows these instead
    engine::Ref<engine::Entity> unlockWithVideo;           // on songs that a video opens each time
    engine::Ref<engine::Entity> chooseTiles;               // in themes that bring tiles of their own

    void SetSongInfo(const std::string& title, int score) const;
    void SetScoreInfo() const;
    DESCRIBED(InfoTile, lbSongTitle, lbHighScore, lbYourScore, lbWorldScore, unlockWithVideo, chooseTiles)

private:
    void ShowFor(bool isChallenge) const;
};

}  // namespace game
