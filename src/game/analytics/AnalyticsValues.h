#pragma once
// Conversions of event parameters, which hold values of any type, for receivers that need a particular one.
#include "engine/base/types/Argument.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

engine::Argument TypedValue(const engine::Any& value);  // None when it is absent, or neither text, number nor bool
// Numbers with the fewest digits, booleans as "True" and "False".
std::string TextOf(const engine::Any& value);

// An object on one line, in the order of the parameters.
std::string ToJsonText(const AnalyticsParameters& parameters);
std::optional<AnalyticsParameters> ParseParameters(std::string_view json);  // nothing unless it is an object

}  // namespace game
