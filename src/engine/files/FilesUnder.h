#pragma once
#include <filesystem>

#include "engine/base/Prelude.h"

namespace engine {

// All files of a folder and its subfolders, in no order. Subfolders that cannot be read are left out: a disk has some
// of its own, like lost+found.
std::vector<std::filesystem::path> FilesUnder(const std::string& folder);

}  // namespace engine
