#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// A line with marks like <b> and <color=#3DE8FF> as a terminal shows it: in colours, or plain where there are none.
std::string ConsoleText(std::string_view line, bool colours);

}  // namespace engine
