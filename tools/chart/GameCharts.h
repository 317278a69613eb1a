#pragma once
// Shows what the small games make of their charts. To add a game: a file GAME.cpp here with a function that puts the
// bytes through the game's own parser, and a line
//
//     const bool added = AddGame("merrowin", &ReadMerrowin);
//
// It answers a line of JSON for each note and one for the rest; what it throws is printed as {"error": "..."}.
#include <fmt/format.h>

#include <map>
#include <span>
#include <string>
#include <vector>

namespace chart {

// One object: JsonLine().Time("timeAppear", 1.5f).Add("lane", 2).Text()
class JsonLine {
public:
    JsonLine& Time(std::string_view name, double seconds) { return Raw(name, fmt::format("{:.6f}", seconds)); }
    JsonLine& Add(std::string_view name, const std::string& text);
    JsonLine& Add(std::string_view name, const char* text) { return Add(name, std::string(text)); }
    JsonLine& Add(std::string_view name, bool value) { return Raw(name, value ? "true" : "false"); }
    JsonLine& Add(std::string_view name, const std::vector<std::string>& objects);  // each already JSON
    template <class N>
        requires std::is_arithmetic_v<N>
    JsonLine& Add(std::string_view name, N number) {
        return Raw(name, fmt::format("{}", number));
    }
    std::string Text() const { return "{" + text_ + "}"; }
    static std::string Quoted(std::string_view text);

private:
    JsonLine& Raw(std::string_view name, const std::string& value);
    std::string text_;
};

using Lines = std::vector<std::string>;
using Settings = std::map<std::string, std::string>;  // of --set NAME=VALUE
using ReadGame = Lines (*)(std::span<const std::uint8_t> bytes, const Settings& settings);
bool AddGame(const std::string& name, ReadGame read);

// Prints the chart. The game's log goes to standard error; the first error in it ends the reading. Answers the
// program's result.
int ShowGameChart(const std::string& game, std::span<const std::uint8_t> bytes, const Settings& settings);

}  // namespace chart
