#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A described member of an active object as a text: "Image.sprite" is the sprite's name, "Slider.value" a number,
// "position.x" the object's own. Throws std::invalid_argument where there is none.
std::string MemberText(std::string_view object, std::string_view member);

// Equal texts, or numbers that differ by no more than a thousandth.
bool SameValue(const std::string& a, const std::string& b);

}  // namespace engine
