#pragma once
#include <string>

namespace engine {

// The device's clipboard; a run without a window has one of its own.
std::string ClipboardText();
void SetClipboardText(const std::string& text);

}  // namespace engine
