#pragma once
#include "engine/base/Prelude.h"

namespace game {

// A token that says who keeps something busy. Unused in the game.
struct BusyObject {
    std::string Name = "Unnamed";
    virtual ~BusyObject() = default;
    virtual std::string ToString() const { return Name; }
};

}  // namespace game
