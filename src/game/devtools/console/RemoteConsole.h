#pragma once
#include <functional>
#include <string>
#include <vector>

namespace game {

// The console that a developer reaches over the network: commands by their words, and a log of its own. Here play
// scripts are that developer ("do remote"), and the log goes to the journal.
class RemoteConsole {
public:
    using Arguments = const std::vector<std::string>&;
    struct Command {
        std::string help;
        std::function<void(Arguments)> run;
    };
    static void RegisterCommand(const std::string& word, std::string help, std::function<void(Arguments)> run);
    static void Run(const std::string& word, Arguments arguments);  // throws for an unknown word
    static void Log(const std::string& text);
};

void RegisterGMCommands();  // those of the game

}  // namespace game
