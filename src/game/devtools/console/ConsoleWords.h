#pragma once
// The words of a command line, and what an operation takes them for.
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/base/types/Type.h"

namespace game {

struct ConsoleWord {
    enum class Is : std::uint8_t {
        Text,
        Command,  // "[ruby 5]": a line of its own, whose answer takes its place
        Group,    // "(1 2 3)"
    } is = Is::Text;
    std::string text;
    std::vector<ConsoleWord> group = {};
};

// Reads quoted texts, nested commands, groups and plain words.
std::vector<ConsoleWord> SplitConsoleLine(std::string_view line);

// The types that a parameter may have, by the names that the help shows.
template <class T>
struct ConsoleTypeConversion {
    static_assert(std::is_enum_v<T>, "the console cannot read such a parameter");
    static std::string Name() { return std::string(engine::TypeOf<T>().name); }
    static std::optional<T> Read(const std::string& text) {
        const auto number = engine::TypeOf<T>().NumberByAnyCase(text);
        return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
    }
};
template <class T>
    requires std::is_arithmetic_v<T>
struct ConsoleTypeConversion<T> {
    static std::string Name() {
        return std::is_same_v<T, bool>       ? "Boolean"
               : std::is_floating_point_v<T> ? "Single"
               : sizeof(T) == 8              ? "Int64"
                                             : "Int32";
    }
    static std::optional<T> Read(const std::string& text) {
        if constexpr (std::is_same_v<T, bool>) {
            return engine::SameInAnyCase(text, "true")    ? std::optional(true)
                   : engine::SameInAnyCase(text, "false") ? std::optional(false)
                                                          : std::nullopt;
        } else {
            return engine::ParseNumber<T>(text.starts_with('+') ? text.substr(1) : text);
        }
    }
};
template <>
struct ConsoleTypeConversion<std::string> {
    static std::string Name() { return "String"; }
    static std::optional<std::string> Read(const std::string& text) { return text; }
};
template <class T>
struct ConsoleTypeConversion<std::vector<T>> {
    static std::string Name() { return ConsoleTypeConversion<T>::Name() + "[]"; }
};

// Takes the words that the value needs from `index` on. False when they do not fit.
template <class T>
bool ConvertToType(std::span<const ConsoleWord> words, std::size_t& index, T& value) {
    if (index >= words.size() || words[index].is != ConsoleWord::Is::Text) return false;
    auto read = ConsoleTypeConversion<T>::Read(words[index].text);
    if (!read) return false;
    value = std::move(*read);
    ++index;
    return true;
}
template <class T>
bool ConvertToType(std::span<const ConsoleWord> words, std::size_t& index, std::vector<T>& values) {
    if (index >= words.size() || words[index].is != ConsoleWord::Is::Group) return false;
    const std::vector<ConsoleWord>& group = words[index].group;
    std::vector<T> read(group.size());
    std::size_t next = 0;
    for (T& value : read) {
        if (!ConvertToType(group, next, value)) return false;
    }
    values = std::move(read);
    ++index;
    return true;
}

}  // namespace game
