#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// What a game adds to play scripts: the line "do songs 5" calls the command "songs" with the words after it. An error
// that it throws ends the script.
using ScriptCommand = void (*)(std::span<const std::string> words);

// In any .cpp: static const bool added = AddScriptCommand("songs", &ListSongs);
bool AddScriptCommand(std::string name, ScriptCommand command);
ScriptCommand FindScriptCommand(const std::string& name);  // null when there is none

}  // namespace engine
