#include "GameCharts.h"

#include <fmt/ranges.h>

#include "engine/base/Log.h"

namespace chart {
namespace {

std::map<std::string, ReadGame>& Games() {
    static std::map<std::string, ReadGame> games;
    return games;
}

std::string FirstError(const engine::LogCapture& log) {
    const auto error = std::ranges::find(log.lines, engine::LogLevel::Error, &engine::LogLine::level);
    return error == log.lines.end() ? "" : error->text;
}

}  // namespace

std::string JsonLine::Quoted(std::string_view text) {
    std::string quoted = "\"";
    for (const char c : text) {
        if (c == '"' || c == '\\') quoted += std::string("\\") + c;
        else if (static_cast<unsigned char>(c) < 0x20) quoted += fmt::format("\\u{:04x}", static_cast<int>(c));
        else quoted += c;
    }
    return quoted + "\"";
}
JsonLine& JsonLine::Raw(std::string_view name, const std::string& value) {
    text_ += (text_.empty() ? "" : ", ") + Quoted(name) + ": " + value;
    return *this;
}
JsonLine& JsonLine::Add(std::string_view name, const std::string& text) { return Raw(name, Quoted(text)); }
JsonLine& JsonLine::Add(std::string_view name, const std::vector<std::string>& objects) {
    return Raw(name, fmt::format("[{}]", fmt::join(objects, ", ")));
}

bool AddGame(const std::string& name, ReadGame read) { return Games().emplace(name, read).second; }

int ShowGameChart(const std::string& game, std::span<const std::uint8_t> bytes, const Settings& settings) {
    const auto found = Games().find(game);
    if (found == Games().end()) {
        std::string names;
        for (const auto& [name, read] : Games()) names += " " + name;
        fmt::print(stderr, "there are no charts of {}; there are:{}\n", game, names);
        return 2;
    }
    Lines lines;
    std::string error;
    {
        const engine::LogCapture log;
        try {
            lines = found->second(bytes, settings);
            error = FirstError(log);
        } catch (const std::exception& failure) { error = failure.what(); }
        for (const engine::LogLine& line : log.lines) fmt::print(stderr, "{}\n", line.text);
    }
    if (!error.empty()) lines = {JsonLine().Add("error", error).Text()};
    for (const std::string& line : lines) fmt::print("{}\n", line);
    return error.empty() ? 0 : 1;
}

}  // namespace chart
