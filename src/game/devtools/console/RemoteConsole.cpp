#include "game/devtools/console/RemoteConsole.h"

#include <map>
#include <stdexcept>

#include "engine/base/PerRun.h"
#include "engine/host/Journal.h"

namespace game {

static std::map<std::string, RemoteConsole::Command>& Known() {
    static engine::PerRun<std::map<std::string, RemoteConsole::Command>> commands;
    return *commands;
}

void RemoteConsole::RegisterCommand(const std::string& word, std::string help, std::function<void(Arguments)> run) {
    Known()[word] = {std::move(help), std::move(run)};
}
void RemoteConsole::Run(const std::string& word, Arguments arguments) {
    const auto found = Known().find(word);
    if (found == Known().end()) throw std::invalid_argument("the remote console has no " + word);
    found->second.run(arguments);
}
void RemoteConsole::Log(const std::string& text) { engine::TheJournal().Note("remote", text); }

}  // namespace game
