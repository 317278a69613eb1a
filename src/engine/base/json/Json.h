#pragma once
// JSON to and from described records. Text goes straight into records, fast enough for tables of a megabyte; a tree
// (`Json`) is only for what has no record, and its header only for those who look into it.
#include <nlohmann/json_fwd.hpp>

#include "engine/base/types/Type.h"

namespace engine {

using Json = nlohmann::ordered_json;

// What was wrong, and where: "songs.json:/songs/3/bpm".
struct Problem {
    std::string place, what;
};
using Problems = std::vector<Problem>;
std::string ToText(const Problems& problems);  // one a line

// How JSON meets a record. Members that the record lacks are ignored, missing ones leave what it holds.
struct JsonProfile {
    bool anyCase = true;      // names also match when only their case differs
    bool convert = true;      // "12" may stand for 12, 1 for true, 12 for "12"
    bool extendLists = true;  // what is read is added to what a list holds; otherwise it takes its place
    bool mergeMaps = true;    // maps keep their other keys, and shared records are filled where they stand
    bool takeNull = true;     // null empties what may be empty; otherwise it is passed over
    bool failWhole = true;    // the first bad value ends the reading; otherwise only its field stays as it was
    bool fieldsOnly = false;  // neither properties nor maps
};
inline constexpr JsonProfile kFillingJson;
inline constexpr JsonProfile kReplacingJson{.extendLists = false, .mergeMaps = false};
// The plain dialect: declared fields only, no maps, an unset text is "".
inline constexpr JsonProfile kPlainJson{.anyCase = false,
                                        .convert = false,
                                        .extendLists = false,
                                        .mergeMaps = false,
                                        .takeNull = false,
                                        .failWhole = false,
                                        .fieldsOnly = true};

// Reads text into a record; empty when all went well. `file` only names the source in problems.
Problems ReadJson(const Type& type, void* to, std::string_view text, const JsonProfile& profile = kFillingJson,
                  std::string_view file = {});
template <class T>
Problems ReadJson(T& to, std::string_view text, const JsonProfile& profile = kFillingJson, std::string_view file = {}) {
    return ReadJson(TypeOf<T>(), &to, text, profile, file);
}
// From a tree, or a part of one.
Problems FromJson(const Type& type, void* to, const Json& json, const JsonProfile& profile = kFillingJson);
template <class T>
Problems FromJson(T& to, const Json& json, const JsonProfile& profile = kFillingJson) {
    return FromJson(TypeOf<T>(), &to, json, profile);
}

// One value of a template. Ref and Event members inside it are left to `onReference`, whose `json` stays valid as
// long as the tree does. `where` is put before the places of problems.
using OnReference = FunctionRef<void(const Type& type, void* to, const Json& json, std::string_view where)>;
void ReadValue(const Type& type, void* to, const Json& json, Problems& problems, OnReference onReference,
               std::string_view where = {});

enum class JsonForm : std::uint8_t { Compact, Indented };
enum class JsonDialect : std::uint8_t { Full, Plain };
std::string WriteJson(const Type& type, const void* value, JsonForm form = JsonForm::Compact,
                      JsonDialect dialect = JsonDialect::Full);
template <class T>
std::string WriteJson(const T& value, JsonForm form = JsonForm::Compact, JsonDialect dialect = JsonDialect::Full) {
    return WriteJson(TypeOf<T>(), &value, form, dialect);
}

// Text to a tree; null with a problem when it is not JSON. Comments are allowed.
Json ParseJson(std::string_view text, Problems& problems, std::string_view file = {});

// A member may keep JSON as it stands; as a shared one its header needs no JSON header.
template <>
struct TypeFor<Json> {
    static const Type& Get();
};
template <>
struct TypeFor<std::shared_ptr<Json>> {
    static const Type& Get();
};

}  // namespace engine
