#pragma once
#include "engine/base/OrderedMap.h"

// What the query of an address says. The name under which its file is kept is FileNameInUrl, in the kit's FileUtils.h.
// Unused in the game.
namespace game::UriExtensions {

// Values stay escaped, and names without one are left out. Throws for what is no full address, and for a name that
// stands twice.
engine::OrderedMap<std::string, std::string> ParseQueryString(std::string_view url);

// -1, and a warning, unless it is there and a whole number.
int GetParamValueInUrl(std::string_view url, std::string_view param);

// song.mid?type=zip becomes song.zip, and `compressType` zip; an address without a type stays, and `compressType` is
// empty. Throws like ParseQueryString.
std::string ProcessURL(std::string_view url, std::string& compressType);

}  // namespace game::UriExtensions
