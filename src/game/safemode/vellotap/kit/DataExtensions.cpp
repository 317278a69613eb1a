/*
 * Turns colours, vectors and maps with string keys into JSON and back. Both kinds of map share
 * Lists and FromLists, which are handed the function that converts a single value. Reading
 * forgives a wrong number of members, but a member of the wrong type makes the JSON library throw.
 */
#include "game/safemode/vellotap/kit/DataExtensions.h"

#include <nlohmann/json.hpp>

namespace game::vellotap {
namespace {

using engine::Json;

template <class V, class F>
Json Lists(const engine::OrderedMap<std::string, V>& dict, F write) {
    // One pass fills both lists, so a key and its value have the same index.
    Json keys = Json::array(), values = Json::array();
    for (const auto& [key, value] : dict) {
        keys.push_back(key);
        values.push_back(write(value));
    }
    return {std::move(keys), std::move(values)};
}

template <class V, class F>
engine::OrderedMap<std::string, V> FromLists(const Json& data, F read) {
    engine::OrderedMap<std::string, V> dict;
    if (!data.is_array() || data.size() != 2) return dict;
    // The keys set the count: a missing value makes at() throw, while surplus values are not read.
    // A key that comes twice keeps its later value, so keys a, b, a with values 1, 2, 3 give a = 3
    // and b = 2.
    for (std::size_t i = 0; i < data[0].size(); ++i) dict[data[0][i].get<std::string>()] = read(data[1].at(i));
    return dict;
}

}  // namespace

Json ColorExtensions::ToJSON(const engine::Color& color) { return Json::array({color.r, color.g, color.b, color.a}); }
engine::Color ColorExtensions::ToColor(const Json& data) {
    // Alpha must be there too: [1, 0, 0] gives the default colour, not red.
    return data.is_array() && data.size() == 4 ? engine::Color{data[0], data[1], data[2], data[3]} : engine::Color();
}

Json Vector3Extensions::ToJSON(engine::Vec3 data) { return Json::array({data.x, data.y, data.z}); }
engine::Vec3 Vector3Extensions::ToVector3(const Json& data) {
    // A short list is not filled up: [1, 2] gives the zero vector, not (1, 2, 0).
    return data.is_array() && data.size() == 3 ? engine::Vec3(data[0], data[1], data[2]) : engine::Vec3(0);
}

Json DictionaryExtentions::ToJSON(const Texts& dict) {
    return Lists(dict, [](const std::string& text) { return text; });
}
Json DictionaryExtentions::ToJSON(const Colors& dict) { return Lists(dict, &ColorExtensions::ToJSON); }
DictionaryExtentions::Texts DictionaryExtentions::ToDictionaryStringString(const Json& data) {
    return FromLists<std::string>(data, [](const Json& text) { return text.get<std::string>(); });
}
DictionaryExtentions::Colors DictionaryExtentions::ToDictionaryStringColor(const Json& data) {
    return FromLists<engine::Color>(data, &ColorExtensions::ToColor);
}

}  // namespace game::vellotap
