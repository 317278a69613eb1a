#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/json/Json.h"
#include "engine/base/math/Math.h"

namespace game::vellotap {

// Values as short lists in JSON. What has not as many members as it should is white, or nothing.
struct ColorExtensions {
    static engine::Json ToJSON(const engine::Color& color);  // [r, g, b, a]
    static engine::Color ToColor(const engine::Json& data);
};
struct Vector3Extensions {
    static engine::Json ToJSON(engine::Vec3 data);  // [x, y, z]
    static engine::Vec3 ToVector3(const engine::Json& data);
};

// Maps as two lists: the keys, and what they lead to.
struct DictionaryExtentions {
    using Texts = engine::OrderedMap<std::string, std::string>;
    using Colors = engine::OrderedMap<std::string, engine::Color>;
    static engine::Json ToJSON(const Texts& dict);
    static engine::Json ToJSON(const Colors& dict);
    static Texts ToDictionaryStringString(const engine::Json& data);
    static Colors ToDictionaryStringColor(const engine::Json& data);

    // The first key with that value; an empty key when there is none.
    template <class K, class V>
    static K KeyByValue(const engine::OrderedMap<K, V>& dict, const V& val) {
        for (const auto& [key, value] : dict) {
            if (value == val) return key;
        }
        return {};
    }
};

struct DateTimeExtensions {
    // Seconds since 1970 of a time that is taken as UTC, whatever its kind.
    static double ToUnixTime(engine::DateTime time) { return time.As(engine::DateKind::Utc).UnixSeconds(); }
};

}  // namespace game::vellotap
