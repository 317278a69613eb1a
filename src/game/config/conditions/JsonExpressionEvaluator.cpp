/*
 * Parses a condition and evaluates it recursively against the player's current values. IsMatch
 * handles the parsing and the trivial conditions, GetResult walks the operators, and GetValue
 * looks up each name at the leaves. Values and limits are compared as floats, and malformed input
 * leaves by an exception rather than as a false result.
 */
#include "game/config/conditions/JsonExpressionEvaluator.h"

#include <nlohmann/json.hpp>

#include "engine/base/text/ParseNumber.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/AbtestController.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

using engine::Json;

constexpr std::string_view AbPrefix = "$ab.", DaydiffSymbol = "$daydiff";
constexpr int kDeepest = 64;  // conditions come from outside, and must not exhaust the stack

void Require(bool holds, const char* what) {
    if (!holds) throw std::invalid_argument(std::string("a condition needs ") + what);
}

// The iterator points into the condition passed in, which has to outlive it.
Json::const_iterator FirstProperty(const Json& condition) {
    Require(condition.is_object() && !condition.empty(), "an object with a property");
    return condition.begin();
}

// Booleans count as 1 and 0 and strings are parsed, so 1, true and "1" all mean the same limit.
// Null, arrays and objects throw.
float Number(const Json& value) {
    if (value.is_number()) return value.get<float>();
    if (value.is_boolean()) return value.get<bool>() ? 1 : 0;
    const auto number = value.is_string() ? engine::ParseNumber<float>(value.get<std::string>()) : std::nullopt;
    Require(number.has_value(), "a number");
    return *number;
}

bool GetResult(const Json& condition, int depth) {
    // The outermost condition has depth 0 and each $not, $and or $or adds 1, so 63 is the last
    // depth accepted.
    Require(depth < kDeepest, "an end");
    const auto property = FirstProperty(condition);
    const std::string& name = property.key();
    const auto holds = [depth](const Json& part) { return GetResult(part, depth + 1); };
    if (name == "$not") return !holds(*property);
    if (name == "$and" || name == "$or") {
        Require(property->is_array(), "an array");
        // Both stop at the first part that decides, so later parts are neither evaluated nor
        // checked. An empty array makes $and true and $or false.
        return name == "$and" ? std::all_of(property->begin(), property->end(), holds)
                              : std::any_of(property->begin(), property->end(), holds);
    }
    // Any other name is looked up as a value and must equal its number exactly: {"song_start": 5}
    // holds at 5, not at 6.
    if (name != "$ge" && name != "$gt" && name != "$le" && name != "$lt") {
        return JsonExpressionEvaluator::GetValue(name) == Number(*property);
    }
    // In {"$ge": {"$daydiff": 3}} the operand's key names the value and 3 is the limit; a value of
    // 3 passes $ge and $le but neither $gt nor $lt.
    const auto operand = FirstProperty(*property);
    const float value = JsonExpressionEvaluator::GetValue(operand.key()), limit = Number(*operand);
    return name == "$ge"   ? value >= limit
           : name == "$gt" ? value > limit
           : name == "$le" ? value <= limit
                           : value < limit;
}

}  // namespace

bool JsonExpressionEvaluator::IsMatch(std::string_view json) {
    engine::Problems problems;
    const Json condition = engine::ParseJson(json, problems);
    if (!problems.empty()) throw std::invalid_argument(ToText(problems));
    // A bare value, an empty object or an empty array sets no condition and matches at once. A
    // filled array goes on to GetResult, which throws because it needs an object.
    return condition.is_primitive() || condition.empty() || GetResult(condition, 0);
}

float JsonExpressionEvaluator::GetValue(const std::string& name) {
    if (name.starts_with(AbPrefix))
        return static_cast<float>(AbtestController::Instance().GetOptionAb(name.substr(AbPrefix.size())));
    if (name == DaydiffSymbol) return static_cast<float>(PlayerDataService::Instance().install_day_0h);
    return static_cast<float>(AnalyticsHelper::GetAccumulatedCount(name) - 1);
}

}  // namespace game
