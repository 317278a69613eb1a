#pragma once
#include "engine/base/Prelude.h"

namespace game {

// A message box with the text of that key and an OK button.
void ShowNotice(std::string_view textKey);

}  // namespace game
