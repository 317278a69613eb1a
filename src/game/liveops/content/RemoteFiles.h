#pragma once
#include "engine/time/Task.h"

namespace game {

// Whether an address from afar may be asked: any other than http and https could open a file of the device.
bool IsWebAddress(std::string_view url);

// The last part of an address's path, decoded; empty when that is no plain file name.
std::string FileNameOfUrl(std::string_view url);

// A JSON document that is downloaded once and from then on read from `file`, in a folder of its feature's own.
// Over at once when it is there. Throws when it cannot be had.
engine::Task<std::string> FetchDocumentOnce(std::string url, std::string folder, std::string file);

}  // namespace game
