/*
 * Turns event parameters of any type into one typed value, and from there into text or JSON, and
 * reads them back from a JSON object. TypedValue is the common first step: TextOf and ToJsonText
 * both go through it, so a type it does not list is treated as absent by both. ParseParameters
 * stores only types that TypedValue knows, so what it reads can be passed on to the others.
 */
#include "game/analytics/AnalyticsValues.h"

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"

namespace game {
namespace {

using Is = engine::Argument::Is;

template <class... T>
engine::Argument FirstOf(const engine::Any& value) {
    engine::Argument typed;
    // Yields true once a value is found, which ends the fold below at the first matching type. If
    // none matches, typed keeps its default state.
    const auto take = [&]<class One>(const One* found) { return found && (typed = *found, true); };
    (take(value.Find<T>()) || ...);
    return typed;
}

engine::Json ToJson(const engine::Argument& value) {
    switch (value.is) {
        case Is::Int: return value.whole;
        case Is::Bool: return value.whole != 0;
        case Is::Text: return value.text;
        // Converted by way of its text, so that the float 0.1 does not become 0.10000000149.
        case Is::Float: return engine::ParseNumber<double>(engine::FormatNumber(value)).value_or(value.real);
        default: return nullptr;
    }
}

}  // namespace

engine::Argument TypedValue(const engine::Any& value) {
    return FirstOf<std::string, int, float, std::int64_t, double, bool, std::size_t, unsigned, short, long long,
                   std::string_view>(value);
}

std::string TextOf(const engine::Any& value) {
    engine::Argument typed = TypedValue(value);
    // Booleans are held in whole too, so the kind has to be checked to get "True" rather than "1".
    if (typed.is == Is::Bool) return typed.whole ? "True" : "False";
    if (typed.is == Is::Int) return std::to_string(typed.whole);
    return typed.is == Is::Float ? engine::FormatNumber(typed) : std::move(typed.text);
}

std::string ToJsonText(const AnalyticsParameters& parameters) {
    engine::Json object = engine::Json::object();
    for (const auto& [key, value] : parameters) object[key] = ToJson(TypedValue(value));
    // Bytes that are not valid UTF-8 are replaced, since the default handler would throw on them.
    return object.dump(-1, ' ', false, engine::Json::error_handler_t::replace);
}

std::optional<AnalyticsParameters> ParseParameters(std::string_view json) {
    // With exceptions turned off, broken JSON gives a discarded value, which the object check
    // below turns away.
    const engine::Json object = engine::Json::parse(json, nullptr, false);
    if (!object.is_object()) return std::nullopt;
    AnalyticsParameters parameters;
    for (const auto& [key, value] : object.items()) {
        // The entry is made before the type is looked at, so a key whose value is null stays in
        // the result with an empty value. Nested objects and arrays are kept as their JSON text.
        engine::Any& entry = parameters[key];
        if (value.is_string()) entry = value.get<std::string>();
        else if (value.is_boolean()) entry = value.get<bool>();
        else if (value.is_number_integer()) entry = value.get<std::int64_t>();
        else if (value.is_number()) entry = value.get<double>();
        else if (!value.is_null()) entry = value.dump();
    }
    return parameters;
}

}  // namespace game
