/*
 * Reads the query of an address into a map, on which the other two functions build. They treat
 * failure differently: GetParamValueInUrl turns exceptions into a warning and -1, while ProcessURL
 * lets them through to its caller.
 */
#include "game/ui/helpers/UriExtensions.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Pattern.h"
#include "game/kit/logging/LogV2.h"

namespace game::UriExtensions {

engine::OrderedMap<std::string, std::string> ParseQueryString(std::string_view url) {
    // The group takes what follows the host up to a '#'. From "/a.mid?type=zip&n=3#top" it keeps
    // "/a.mid?type=zip&n=3", in which the second pattern finds type and n.
    static const engine::Pattern address(R"(^[A-Za-z][A-Za-z0-9+.-]*://[^/?#]*([^#]*))");
    static const engine::Pattern _regex(R"([?&](\w[\w.]*)=([^?&]+))");
    const auto parts = address.Find(url);
    if (!parts) throw std::invalid_argument("not a full address");
    engine::OrderedMap<std::string, std::string> query;
    for (const engine::PatternMatch& pair : _regex.FindAll((*parts)[1])) {
        query.Add(std::string(pair[1]), std::string(pair[2]));
    }
    return query;
}

int GetParamValueInUrl(std::string_view url, std::string_view param) {
    try {
        if (const auto number = engine::ParseNumber<int>(ParseQueryString(url).At(param))) return *number;
        LogV2::LogWarning(std::string(param) + " is not a whole number");
    } catch (const std::exception& e) { LogV2::LogWarning(e.what()); }
    return -1;
}

std::string ProcessURL(std::string_view url, std::string& compressType) {
    // Assigned only after the parsing has succeeded, so an exception leaves the caller's text as
    // it was.
    compressType = ParseQueryString(url).Or("type", "");
    if (compressType.empty()) return std::string(url);
    return std::string(url.substr(0, url.rfind('.'))) + "." + compressType;
}

}  // namespace game::UriExtensions
