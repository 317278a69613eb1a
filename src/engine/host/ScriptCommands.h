#pragma once
#include "engine/base/AtLoad.h"
#include "engine/base/Prelude.h"
#include "engine/base/text/ParseNumber.h"

namespace engine {

// What a game adds to play scripts: the line "do songs 5" calls the command "songs" with the words after it. An error
// that it throws ends the script.
using ScriptCommand = void (*)(std::span<const std::string> words);

// In any .cpp: AT_LOAD(AddScriptCommand("songs", &ListSongs));
bool AddScriptCommand(std::string name, ScriptCommand command);
ScriptCommand FindScriptCommand(const std::string& name);  // when there is none, the error names those there are

// What a command's word says; an error when that is no number.
template <class T = int>
T NumberIn(const std::string& word) {
    if (const std::optional<T> number = ParseNumber<T>(word)) return *number;
    throw std::runtime_error("'" + word + "' is no number");
}

// For a command that takes time: the script goes on when `done`, asked once a frame, says so, and fails with `why`
// after so many seconds.
struct ScriptWait {
    std::string why;
    double seconds = 0;
    std::function<bool()> done;
};
void ScriptWaitsUntil(std::string why, double seconds, std::function<bool()> done);
std::optional<ScriptWait>& PendingScriptWait();

// For a command that wants what only a script can do, like a restart: these lines come next, before the script's own.
void ScriptGoesOnWith(std::vector<std::string> lines);
std::vector<std::string>& PendingScriptLines();

bool IsActiveInWorld(const std::string& objectOrType);

}  // namespace engine
