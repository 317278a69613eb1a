#include "game/devtools/console/ConsoleWords.h"

#include "engine/base/text/Text.h"

namespace game {
namespace {

std::string_view WithoutSpaces(std::string_view text) {
    constexpr std::string_view kSpaces = " \t\r\n\v\f";
    const std::size_t begin = std::min(text.find_first_not_of(kSpaces), text.size());
    return text.substr(begin, text.find_last_not_of(kSpaces) + 1 - begin);
}

// The first quote that no backslash stands before.
std::size_t ClosingQuote(std::string_view text) {
    std::size_t at = text.find('"', 1);
    while (at != text.npos && text[at - 1] == '\\') at = text.find('"', at + 1);
    return at;
}

std::size_t ClosingBracket(std::string_view text, char open, char close) {
    int depth = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == open) ++depth;
        if (text[i] == close && --depth == 0) return i;
    }
    return text.npos;
}

// Takes one word from the front of a text that begins with one.
ConsoleWord TakeWord(std::string_view& rest) {
    const auto take = [&](std::size_t begin, std::size_t end, std::size_t after) {
        const std::string_view word = rest.substr(begin, end - begin);
        rest.remove_prefix(std::min(after, rest.size()));
        return word;
    };
    if (const std::size_t end = rest[0] == '"' ? ClosingQuote(rest) : rest.npos; end != rest.npos) {
        return {ConsoleWord::Is::Text, engine::Replace(std::string(take(1, end, end + 1)), "\\\"", "\"")};
    }
    for (const auto& [open, close] : {std::pair{'[', ']'}, {'{', '}'}}) {
        if (rest[0] != open) continue;
        if (const std::size_t end = ClosingBracket(rest, open, close); end != rest.npos) {
            return {ConsoleWord::Is::Command, std::string(WithoutSpaces(take(1, end, end + 1)))};
        }
    }
    if (const std::size_t end = rest[0] == '(' ? rest.find(')') : rest.npos; end != rest.npos) {
        return {ConsoleWord::Is::Group, "", SplitConsoleLine(take(1, end, end + 1))};
    }
    const std::size_t end = std::min(rest.find(' '), rest.size());
    return {ConsoleWord::Is::Text, std::string(take(0, end, end))};
}

}  // namespace

std::vector<ConsoleWord> SplitConsoleLine(std::string_view line) {
    std::vector<ConsoleWord> words;
    std::string_view rest = WithoutSpaces(line);
    while (!rest.empty()) {
        words.push_back(TakeWord(rest));
        rest = WithoutSpaces(rest);
    }
    return words;
}

}  // namespace game
