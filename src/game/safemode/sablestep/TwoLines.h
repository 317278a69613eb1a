#pragma once
#include "engine/base/Prelude.h"

namespace game::sablestep {

// One of this game's English texts in the player's language.
std::string Said(std::string_view english);

// A name and its value ("slash: 14", "Phantoms :  Yes") in two lines of one label.
std::string NumberAbove(std::string_view text);  // large, over the name
std::string ValueBelow(std::string_view text);   // small, under it

}  // namespace game::sablestep
