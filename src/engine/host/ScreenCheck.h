#pragma once
// What a person would see of the texts and pictures on the screen: play scripts fail on what would look broken.
#include "engine/base/Prelude.h"

namespace engine {

class Entity;

// Of labels that are neither transparent, masked away nor off the screen, and of texts in the world.
std::vector<std::string> TextsSeen();
// A line for each label that is cut, larger than its box, or off the screen outside a scroll view, and for each two
// texts of one view that lie over each other. Labels that may end in three dots (`shortens`) and marquees may be cut.
std::vector<std::string> LabelFaults();
// A line for each image or sprite whose picture was destroyed while it is still shown: an image is a plain box then,
// mostly white, and a sprite is not there.
std::vector<std::string> PictureFaults();

}  // namespace engine
