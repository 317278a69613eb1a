// The developers' consoles, for play scripts:
//
//     do gm coin 5000                    runs a command line; its answer is a line "gm ..." in the journal
//     do remote "set gamespeed" 2        runs a command of the remote console
#include "engine/base/text/Text.h"
#include "engine/host/Journal.h"
#include "engine/host/ScriptCommands.h"
#include "game/devtools/console/ConsoleCommands.h"
#include "game/devtools/console/GMCommand.h"
#include "game/devtools/console/RemoteConsole.h"

namespace game {
namespace {

using Words = std::span<const std::string>;

void RunLine(Words words) {
    RegisterGMCommand();
    std::vector<std::string> quoted;  // the script has taken the quotes off
    for (const std::string& word : words) {
        const bool needsQuotes = word.empty() || (word.find(' ') != word.npos && words.size() > 1);
        quoted.push_back(needsQuotes ? '"' + engine::Replace(word, "\"", "\\\"") + '"' : word);
    }
    const std::string answer = ConsoleCommands::ExecuteCommand(engine::Join(quoted, " "));
    engine::TheJournal().Note("gm", answer);
    if (answer.starts_with("ERROR: ")) throw std::invalid_argument(answer);
}

void RunRemote(Words words) {
    if (words.empty()) throw std::invalid_argument("do remote COMMAND ...");
    RegisterGMCommand();
    RemoteConsole::Run(words[0], {words.begin() + 1, words.end()});
}

AT_LOAD(engine::AddScriptCommand("gm", &RunLine) && engine::AddScriptCommand("remote", &RunRemote));

}  // namespace
}  // namespace game
