#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

// Which song it is, and what there is to beat.
class InfoTile : public engine::Component {
public:
    engine::Ref<engine::Label> lbSongTitle, lbHighScore;
    void Show(const std::string& title, int score) const;
    DESCRIBED(InfoTile, lbSongTitle, lbHighScore)
};

}  // namespace game
