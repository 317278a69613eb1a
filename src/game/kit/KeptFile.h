#pragma once
#include "engine/base/events/FunctionRef.h"

namespace game {

// Reads a save file of the data folder. `read` says whether a content makes sense; one that does not is set aside, so
// that nobody writes over what might be mended, and its copies are tried. False: there is no file, or none of them
// makes sense.
bool ReadKeptFile(const std::string& file, engine::FunctionRef<bool(std::string content)> read);

}  // namespace game
