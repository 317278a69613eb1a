#include "engine/host/ScriptCommands.h"

namespace engine {
namespace {

std::map<std::string, ScriptCommand>& All() {
    static std::map<std::string, ScriptCommand> all;  // complete before main
    return all;
}

}  // namespace

bool AddScriptCommand(std::string name, ScriptCommand command) {
    return All().emplace(std::move(name), command).second;
}

ScriptCommand FindScriptCommand(const std::string& name) {
    const auto found = All().find(name);
    return found == All().end() ? nullptr : found->second;
}

}  // namespace engine
