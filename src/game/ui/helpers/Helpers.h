#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/math/Math.h"

namespace game {
class ConfigSongData;
}

// Callbacks that may be missing, and values read from texts. ValidatePath stands in the kit's TypeUtilities.h.
namespace game::Helpers {

template <class Action, class... Values>
void CallbackWithValue(const Action& action, Values&&... values) {
    if (action) action(std::forward<Values>(values)...);
}
template <class Action>
void Callback(const Action& action) {
    CallbackWithValue(action);
}

std::optional<std::int64_t> EnumNumberOf(const engine::Type& type, std::string_view name);  // logs a strange name
template <class T>
T StringToEnum(std::string_view strEnumValue, T defaultValue) {  // exactly so written
    const auto number = EnumNumberOf(engine::TypeOf<T>(), strEnumValue);
    return number ? static_cast<T>(*number) : defaultValue;
}

// Pairs of digits for red, green, blue and alpha; what is not given is 0, alpha too. Throws for anything else.
engine::Color ColorFromHex(std::string_view hexString);

bool ReadItems(const engine::Type& type, void* list, std::string_view json);
template <class T>
std::optional<std::vector<T>> FromJsonToList(std::string_view json) {  // { "items": [...] }
    std::vector<T> items;
    if (!ReadItems(engine::TypeOf<std::vector<T>>(), &items, json)) return {};
    return items;
}

std::int64_t TotalSeconds(engine::DateTime value);  // whole ones since 1970, whoever's time it is
inline bool IsInRange(float number, float min, float max) { return min <= number && number <= max; }

// An error in the log for each piece of a song's clip that is no number.
void ValidateSongConfig(const ConfigSongData& songConfig, std::string_view fileName);

}  // namespace game::Helpers
