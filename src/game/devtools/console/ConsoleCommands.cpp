#include "game/devtools/console/ConsoleCommands.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "game/devtools/console/MaskSecrets.h"

namespace game {
namespace {

using Operations = std::vector<CmdMethodInfo>;

struct ConsoleCommandException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Table {
    std::map<std::string, Operations> byWord;   // in lower case
    std::map<std::string, Operations> classes;  // by the class's name, in lower case
    std::set<std::string> withSecrets;          // words of those that take a key or a password
};
Table& TheTable() {
    static engine::PerRun<Table> table;
    return *table;
}

// As a dictionary orders them; of two that differ in case only, the small letter first.
bool ComesBefore(const std::string& a, const std::string& b) {
    const std::string x = engine::ToLower(a), y = engine::ToLower(b);
    return x != y ? x < y : a > b;
}

bool TakesSecret(const CmdMethodInfo& operation) {
    return std::ranges::any_of(operation.parameters, [](const auto& one) { return MaskSecrets(one, "?") != "?"; });
}
// The line as the log may show it.
std::string Masked(const std::string& line) {
    const std::string small = engine::ToLower(line);
    for (const std::string& word : TheTable().withSecrets) {
        if (small.find(word) != small.npos) return word + " ***";
    }
    return line;
}

// What "open.play" may mean.
Operations OfClass(const std::string& word) {
    const std::vector<std::string> parts = engine::Split(word, ".");
    if (parts.size() != 2) return {};
    const auto found = TheTable().classes.find(parts[0]);
    if (found == TheTable().classes.end()) return {};
    Operations fitting;
    std::ranges::copy_if(found->second, std::back_inserter(fitting),
                         [&](const CmdMethodInfo& one) { return engine::SameInAnyCase(one.name, parts[1]); });
    return fitting;
}

std::optional<std::string> RunFirstFitting(const Operations& operations, std::span<const ConsoleWord> parameters) {
    for (const CmdMethodInfo& one : operations) {
        if (auto answer = one.run(parameters)) return answer;
    }
    return std::nullopt;
}

std::string Shown(const ConsoleWord& word) {
    if (word.is == ConsoleWord::Is::Text) return word.text;
    std::vector<std::string> parts;
    std::ranges::transform(word.group, std::back_inserter(parts), &Shown);
    return "(" + engine::Join(parts, " ") + ")";
}

std::string Execute(std::string_view line) {
    std::vector<ConsoleWord> words = SplitConsoleLine(line);
    if (words.empty()) return "";
    for (ConsoleWord& word : words) {
        if (word.is == ConsoleWord::Is::Command) word = {ConsoleWord::Is::Text, Execute(word.text)};
    }
    const ConsoleWord command = words[0];
    const std::span<const ConsoleWord> parameters = std::span(words).subspan(1);

    const auto known = TheTable().byWord.find(engine::ToLower(command.text));
    const Operations operations = command.is != ConsoleWord::Is::Text ? Operations()
                                  : known != TheTable().byWord.end()  ? known->second
                                                                      : OfClass(engine::ToLower(command.text));
    if (operations.empty()) throw ConsoleCommandException(fmt::format("Unknown command \"{}\"", Shown(command)));

    if (auto answer = RunFirstFitting(operations, parameters)) return *answer;
    if (!parameters.empty() && parameters[0].is == ConsoleWord::Is::Group) {
        if (auto answer = RunFirstFitting(operations, parameters[0].group)) return *answer;
    }
    std::vector<std::string> given;
    std::ranges::transform(parameters, std::back_inserter(given), &Shown);
    if (std::ranges::any_of(operations, &TakesSecret)) given = {"***"};
    throw ConsoleCommandException(
        fmt::format("Could not find matching parameter list for command \"{}\" with parameters [{}].", command.text,
                    fmt::join(given, " ")));
}

std::string Listed(const std::vector<const CmdMethodInfo*>& operations, bool detailed) {
    std::vector<std::string> entries;
    for (const CmdMethodInfo* one : operations) {
        std::string& entry = entries.emplace_back("> " + one->declaration() + "\n> " + one->briefDescription + "\n");
        if (detailed && !one->detailDescription.empty()) entry += "> " + one->detailDescription + "\n";
    }
    return engine::Join(entries, "\n");
}

}  // namespace

std::string CmdMethodInfo::declaration() const {
    return parameters.empty() ? name + "()" : fmt::format("{} ({})", name, fmt::join(parameters, ", "));
}

void ConsoleCommands::AddCommandProvider(Operations operations) {
    for (CmdMethodInfo& one : operations) {
        const std::string word = engine::ToLower(one.name);
        if (TakesSecret(one)) TheTable().withSecrets.insert(word);
        TheTable().byWord[word].push_back(std::move(one));
    }
}
void ConsoleCommands::AddClass(std::string name, Operations operations) {
    TheTable().classes[engine::ToLower(name)] = std::move(operations);
}

const Operations* ConsoleCommands::GetCommand(std::string_view cmd) {
    const auto found = TheTable().byWord.find(engine::ToLower(cmd));
    return found == TheTable().byWord.end() ? nullptr : &found->second;
}
std::vector<const Operations*> ConsoleCommands::GetAllCommands() {
    std::vector<const Operations*> all;
    for (const auto& [word, operations] : TheTable().byWord) all.push_back(&operations);
    std::ranges::stable_sort(all, &ComesBefore, [](const Operations* one) { return one->front().name; });
    return all;
}

std::string ConsoleCommands::GetAllCommandHelps() {
    std::vector<const CmdMethodInfo*> all;
    for (const Operations* operations : GetAllCommands()) {
        for (const CmdMethodInfo& one : *operations) all.push_back(&one);
    }
    return std::string(23, '-') + "\n" + Listed(all, false) + std::string(22, '-') + "\n";
}
std::string ConsoleCommands::GetCommandHelp(const std::string& cmd) {
    const Operations* operations = GetCommand(cmd);
    if (!operations) return fmt::format("Command \"{}\" not found.", cmd);
    std::vector<const CmdMethodInfo*> all;
    for (const CmdMethodInfo& one : *operations) all.push_back(&one);
    const std::string line = std::string(89, '-') + "\n";
    return line + Listed(all, true) + line;
}

std::string ConsoleCommands::ExecuteCommand(const std::string& cmd) {
    engine::Log("Execute:" + Masked(cmd));
    try {
        return Execute(cmd);
    } catch (const ConsoleCommandException& wrong) { return std::string("ERROR: ") + wrong.what(); }
}

}  // namespace game
