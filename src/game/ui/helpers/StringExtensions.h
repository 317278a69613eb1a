#pragma once
#include "engine/base/types/Argument.h"

// Texts cut into pieces, made plain, and made from lists. See also engine/base/text/Text.h.
namespace game::StringExtensions {

// The pieces between the separators, as views into the text. Empty ones count with `showEmpty`, but never the last; a
// text without a separator is its own only piece.
std::vector<std::string_view> SplitSingleChar(std::string_view text, char separator, bool showEmpty = false);
std::vector<std::string> GetLines(std::string_view text, bool removeEmptyLines = false);  // whatever ends them

std::string StripVietnameseAccent(std::string_view text);  // Đường becomes Duong
inline std::string Sanitize(std::string_view text) { return StripVietnameseAccent(text); }
std::string StripWhiteSpace(std::string text);  // spaces only

// [1,2] of loose values. Empty ones at the start leave no comma.
std::string ToArrayString(std::initializer_list<engine::Argument> values);

// ["aa","bb"] ["cc"]: as many in each text as fit; one that is too long stands alone.
std::vector<std::string> ToChunkedArrayStrings(std::span<const std::string> source, std::size_t maxChunkLength);
template <class T>
std::vector<std::string> ToChunkedArrayStrings(const std::vector<T>& source, std::size_t maxChunkLength) {
    std::vector<std::string> texts;
    for (const T& one : source) texts.push_back(engine::Argument(one).Text());
    return ToChunkedArrayStrings(std::span<const std::string>(texts), maxChunkLength);
}
template <class T>
std::string ToArrayString(const std::vector<T>& source) {  // ["1","2"]
    return source.empty() ? "[]" : ToChunkedArrayStrings(source, std::string::npos).front();
}

}  // namespace game::StringExtensions
