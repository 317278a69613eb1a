#pragma once
#include "engine/base/math/Math.h"

namespace game {

// One of the colours that a song goes through.
struct Mood {
    std::string name;               // its name in the paths of its pictures
    engine::Color glow, moon, rim;  // the colours of its light
    DESCRIBED(Mood, name, glow, moon, rim)
};

const std::vector<Mood>& UsualMoods();  // resources/config/Moods.json
const std::vector<Mood>& TheMoods();    // the moods of the theme that is worn, by their numbers

}  // namespace game
