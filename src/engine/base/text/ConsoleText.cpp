#include "engine/base/text/ConsoleText.h"

#include <cstdio>

namespace engine {
namespace {

constexpr std::pair<std::string_view, unsigned> kNames[] = {
    {"red", 0xFF4040},    {"green", 0x40D060},   {"blue", 0x4080FF}, {"yellow", 0xFFD040},
    {"orange", 0xFFA040}, {"magenta", 0xFF40FF}, {"cyan", 0x40FFFF}, {"white", 0xFFFFFF},
};

// Made lighter: dark letters cannot be read on a dark terminal.
std::string Colour(std::string_view value) {
    unsigned rgb = 0xFFFFFF;
    if (value.starts_with('#'))
        rgb = static_cast<unsigned>(std::strtoul(std::string(value.substr(1, 6)).c_str(), nullptr, 16));
    for (const auto& [name, number] : kNames) {
        if (name == value) rgb = number;
    }
    const auto light = [rgb](int shift) { return 96 + (rgb >> shift & 255) * 159 / 255; };
    char code[32];
    std::snprintf(code, sizeof code, "\033[38;2;%u;%u;%um", light(16), light(8), light(0));
    return code;
}

// Null for what is no mark but belongs to the text.
std::optional<std::string> CodeOf(std::string_view mark) {
    if (mark == "b") return "\033[1m";
    if (mark == "/b") return "\033[22m";
    if (mark == "i") return "\033[3m";
    if (mark == "/i") return "\033[23m";
    if (mark == "/color") return "\033[39m";
    if (mark.starts_with("color=")) return Colour(mark.substr(6));
    return {};
}

}  // namespace

std::string ConsoleText(std::string_view line, bool colours) {
    std::string shown;
    while (!line.empty()) {
        const std::size_t open = line.find('<');
        shown += line.substr(0, open);
        if (open == line.npos) break;
        line.remove_prefix(open);
        const std::size_t close = line.find('>');
        const auto code = close == line.npos ? std::nullopt : CodeOf(line.substr(1, close - 1));
        if (code && colours) shown += *code;
        if (!code) shown += '<';
        line.remove_prefix(code ? close + 1 : 1);
    }
    return shown;
}

}  // namespace engine
