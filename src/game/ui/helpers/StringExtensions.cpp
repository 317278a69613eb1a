/*
 * Cuts texts into pieces, strips accents and spaces, and joins values into bracketed lists. The
 * cutting and stripping functions work on their own. ToChunkedArrayStrings does the quoting and
 * joining for the header's templates, which first turn their values into texts.
 */
#include "game/ui/helpers/StringExtensions.h"

#include "engine/base/text/Text.h"

namespace game::StringExtensions {
namespace {

constexpr std::pair<char16_t, std::u16string_view> VietnameseSigns[] = {
    {'a', u"áàạảãâấầậẩẫăắằặẳẵ"},
    {'A', u"ÁÀẠẢÃÂẤẦẬẨẪĂẮẰẶẲẴ"},
    {'e', u"éèẹẻẽêếềệểễ"},
    {'E', u"ÉÈẸẺẼÊẾỀỆỂỄ"},
    {'o', u"óòọỏõôốồộổỗơớờợởỡ"},
    {'O', u"ÓÒỌỎÕÔỐỒỘỔỖƠỚỜỢỞỠ"},
    {'u', u"úùụủũưứừựửữ"},
    {'U', u"ÚÙỤỦŨƯỨỪỰỬỮ"},
    {'i', u"íìịỉĩ"},
    {'I', u"ÍÌỊỈĨ"},
    {'d', u"đ"},
    {'D', u"Đ"},
    {'y', u"ýỳỵỷỹ"},
    {'Y', u"ÝỲỴỶỸ"},
};

// Looks at one UTF-16 unit at a time, so an accent that follows its letter as a separate mark is
// not joined with it.
char16_t WithoutAccent(char16_t letter) {
    // Plain ASCII needs no search through the table.
    if (letter < 0x80) return letter;
    for (const auto& [plain, accented] : VietnameseSigns) {
        if (accented.find(letter) != accented.npos) return plain;
    }
    return letter;
}

}  // namespace

std::vector<std::string_view> SplitSingleChar(std::string_view text, char separator, bool showEmpty) {
    // An empty text gives one empty piece even without `showEmpty`, as the loop below would give
    // none.
    if (text.empty()) return {text};
    std::vector<std::string_view> pieces;
    // With ',' and `showEmpty`, "a,,b," gives "a", "" and "b": after the last separator nothing is
    // left, and the loop ends.
    while (!text.empty()) {
        const std::string_view piece = text.substr(0, text.find(separator));
        if (showEmpty || !piece.empty()) pieces.push_back(piece);
        // The last piece may have no separator behind it, and removing more than is left would be
        // undefined.
        text.remove_prefix(std::min(piece.size() + 1, text.size()));
    }
    return pieces;
}

std::vector<std::string> GetLines(std::string_view text, bool removeEmptyLines) {
    // The pairs have to go first; otherwise each "\r\n" would become two line ends with an empty
    // line between them.
    std::string even = engine::Replace(text, "\r\n", "\n");
    std::ranges::replace(even, '\r', '\n');
    return engine::Split(even, "\n", removeEmptyLines ? engine::EmptyParts::Drop : engine::EmptyParts::Keep);
}

std::string StripVietnameseAccent(std::string_view text) {
    std::u16string letters = engine::ToUtf16(text);
    std::ranges::transform(letters, letters.begin(), WithoutAccent);
    return engine::FromUtf16(letters);
}

std::string StripWhiteSpace(std::string text) {
    std::erase(text, ' ');
    return text;
}

std::string ToArrayString(std::initializer_list<engine::Argument> values) {
    std::string inside;
    for (const engine::Argument& value : values) inside += (inside.empty() ? "" : ",") + value.Text();
    return "[" + inside + "]";
}

std::vector<std::string> ToChunkedArrayStrings(std::span<const std::string> source, std::size_t maxChunkLength) {
    std::vector<std::string> chunks;
    std::size_t length = 0;  // of the last chunk
    for (const std::string& text : source) {
        const std::string quoted = '"' + text + '"';
        // The extra one is for the comma in front.
        const std::size_t more = engine::TextLength(quoted) + 1;
        // With a limit of 11, aa opens a list of length 6, bb brings it to exactly 11, and cc
        // would make 16 and so opens the next. A limit of npos is never exceeded, which gives
        // ToArrayString its single list.
        if (chunks.empty() || length + more > maxChunkLength) {
            chunks.push_back("[" + quoted + "]");
            // A new list has two brackets and no comma, one more than `more` counts.
            length = more + 1;
        } else {
            // Goes in before the closing bracket, so the list is complete after each step.
            chunks.back().insert(chunks.back().size() - 1, "," + quoted);
            length += more;
        }
    }
    return chunks;
}

}  // namespace game::StringExtensions
