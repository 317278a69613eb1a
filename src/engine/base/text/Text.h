#pragma once
// Text is UTF-8. What the game counts, cuts and points at is measured in UTF-16 units, and only here: names of 20
// letters, typed lyrics and stored positions then mean the same everywhere.
#include "engine/base/Prelude.h"

namespace engine {

inline constexpr std::size_t kNowhere = std::string_view::npos;

std::u16string ToUtf16(std::string_view text);     // what is not UTF-8 becomes U+FFFD
std::string FromUtf16(std::u16string_view units);  // and so does half a pair
std::size_t TextLength(std::string_view text);
std::string TextPart(std::string_view text, std::size_t from, std::size_t count = kNowhere);  // throws beyond the end

// Letter by letter in every script, whatever the language of the machine.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
std::string WithoutAccents(std::string_view text);  // "Für Elise" as "Fur Elise"
bool SameInAnyCase(std::string_view a, std::string_view b);

enum class EmptyParts : bool { Keep, Drop };
std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyParts empty = EmptyParts::Keep);
std::string Join(std::span<const std::string> parts, std::string_view separator);
std::string Replace(std::string_view text, std::string_view part, std::string_view with);  // every one
std::string Trim(std::string_view text);                                                   // spaces of all kinds
std::string Trim(std::string_view text, std::string_view characters);

}  // namespace engine
