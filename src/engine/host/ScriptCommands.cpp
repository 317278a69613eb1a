#include "engine/host/ScriptCommands.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <ranges>

#include "engine/base/PerRun.h"
#include "engine/scene/World.h"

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
    if (const auto found = All().find(name); found != All().end()) return found->second;
    const auto names = std::views::keys(All());
    throw std::invalid_argument(fmt::format("there is no command {}; there are {}", name, fmt::join(names, ", ")));
}

std::optional<ScriptWait>& PendingScriptWait() {
    static PerRun<std::optional<ScriptWait>> pending;
    return *pending;
}

void ScriptWaitsUntil(std::string why, double seconds, std::function<bool()> done) {
    PendingScriptWait() = ScriptWait{std::move(why), seconds, std::move(done)};
}

std::vector<std::string>& PendingScriptLines() {
    static PerRun<std::vector<std::string>> pending;
    return *pending;
}

void ScriptGoesOnWith(std::vector<std::string> lines) { PendingScriptLines() = std::move(lines); }

bool IsActiveInWorld(const std::string& objectOrType) {
    if (TheWorld().Find(objectOrType)) return true;
    const Type* type = FindType(objectOrType);
    return type && std::ranges::any_of(TheWorld().FindAll<Component>(),
                                       [&](Component* c) { return c->Active() && c->GetType().Is(*type); });
}

}  // namespace engine
