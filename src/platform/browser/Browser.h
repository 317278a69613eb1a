#pragma once
#include <string>

namespace platform {

// Opens a page in the player's browser; a run without a window only notes it in its journal. Other addresses than
// those of the web are refused.
bool OpenUrl(const std::string& url);

}  // namespace platform
