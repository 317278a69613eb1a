#pragma once
#include "engine/motion/TweenValue.h"

namespace engine {

// The beginning of a text with so many letters; tags are none, pictures in it are.
std::string FirstLetters(std::string_view text, int letters);
int CountLetters(std::string_view text);

// Writes a text letter by letter, evenly unless it gets an ease.
TweenOf<int> TypeText(const Object& target, std::function<void(std::string)> show, std::string text, double seconds);

}  // namespace engine
