#pragma once
#include <functional>

#include "game/devtools/console/ConsoleWords.h"

namespace game {

// An operation that can be typed.
struct CmdMethodInfo {
    std::string name;
    std::vector<std::string> parameters;  // "Int32 rb"
    std::string briefDescription, detailDescription;
    // With the words after the command's own: its answer, or nothing when they are not its parameters.
    std::function<std::optional<std::string>(std::span<const ConsoleWord>)> run;

    std::string declaration() const;  // "coin (Int32 rb)"
};

// The command lines of developers: "coin 5000", "auto", "help coin". Words are read as described in ConsoleWords.h; of
// several operations with one name the first whose parameters fit is run.
//
//     ConsoleCommands::AddCommandProvider({Operation("coin", &GiveCoins, {"rb"}, "coin")});
class ConsoleCommands {
public:
    static void AddCommandProvider(std::vector<CmdMethodInfo> operations);
    // Its operations are typed with the class's name: "open.play ode-to-joy".
    static void AddClass(std::string name, std::vector<CmdMethodInfo> operations);

    static const std::vector<CmdMethodInfo>* GetCommand(std::string_view cmd);
    static std::vector<const std::vector<CmdMethodInfo>*> GetAllCommands();  // by the names of their operations
    static std::string GetAllCommandHelps();
    static std::string GetCommandHelp(const std::string& cmd);

    // The command's answer, or "ERROR: " and what is wrong with the line.
    static std::string ExecuteCommand(const std::string& cmd);
};

template <class R, class... A>
CmdMethodInfo Operation(std::string name, std::function<R(A...)> call, std::vector<std::string> names,
                        std::string brief, std::string detail) {
    CmdMethodInfo info{std::move(name), {}, std::move(brief), std::move(detail), {}};
    std::size_t next = 0;
    (info.parameters.push_back(ConsoleTypeConversion<std::decay_t<A>>::Name() + " " + names.at(next++)), ...);
    info.run = [call = std::move(call)](std::span<const ConsoleWord> words) -> std::optional<std::string> {
        std::tuple<std::decay_t<A>...> values;
        std::size_t index = 0;
        const bool fits =
            std::apply([&](auto&... value) { return (ConvertToType(words, index, value) && ...); }, values);
        if (!fits || index != words.size()) return std::nullopt;
        if constexpr (std::is_void_v<R>) {
            std::apply(call, values);
            return "";
        } else {
            return std::apply(call, values);
        }
    };
    return info;
}
template <class F>
CmdMethodInfo Operation(std::string name, F call, std::vector<std::string> names = {}, std::string brief = {},
                        std::string detail = {}) {
    return Operation(std::move(name), std::function(std::move(call)), std::move(names), std::move(brief),
                     std::move(detail));
}

}  // namespace game
