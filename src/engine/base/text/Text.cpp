/*
 * Decodes, measures, cuts and changes UTF-8 text. Take reads one character and moves the position
 * on, Put writes one; changes of case, accents, trimming and the UTF-16 conversions are loops over
 * these, while Split, Join and Replace compare and copy plain bytes. Lengths and positions given
 * by callers count UTF-16 units, which is why TextPart converts there and back.
 */
#include "engine/base/text/Text.h"

#include <glib.h>

namespace engine {
namespace {

constexpr char32_t kUnreadable = 0xFFFD;

// Takes the character that begins at `at`; of what is not UTF-8, one byte.
char32_t Take(std::string_view text, std::size_t& at) {
    const auto c = static_cast<unsigned char>(text[at]);
    // Bytes below 0x80, zero included, are whole characters and never reach GLib.
    if (c < 0x80) return ++at, c;
    const gunichar read = g_utf8_get_char_validated(text.data() + at, static_cast<gssize>(text.size() - at));
    // GLib reports malformed or cut-off input as -1 or -2, which are huge as unsigned numbers.
    // Moving on by a single byte lets reading recover at the next good character.
    if (read >= 0x110000) return ++at, kUnreadable;
    // The value alone tells how many bytes were read, since overlong forms were refused above:
    // U+00E9 took 2, U+20AC took 3, U+1F600 took 4.
    at += read < 0x800 ? 2 : read < 0x10000 ? 3 : 4;
    return read;
}
void Put(std::string& text, char32_t c) {
    // GLib asks for room for six bytes, whatever the character.
    char bytes[6];
    text.append(bytes, static_cast<std::size_t>(g_unichar_to_utf8(c, bytes)));
}

// `change` gets one character and returns one, so the number of characters stays the same while
// the number of bytes may not.
template <class F>
std::string EachLetter(std::string_view text, F change) {
    std::string changed;
    changed.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) Put(changed, change(Take(text, at)));
    return changed;
}

template <class F>
std::string_view Trimmed(std::string_view text, F isTrimmed) {
    // Starts as an impossible range, so text with nothing to keep ends up empty. The first kept
    // character sets `from` and each kept one moves `to`: " a b " gives 1 and 4, which is "a b"
    // with its inner space.
    std::size_t from = text.size(), to = 0;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        if (isTrimmed(Take(text, at))) continue;
        from = std::min(from, start);
        to = at;
    }
    return from < to ? text.substr(from, to - from) : std::string_view();
}

}  // namespace

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const char32_t c = Take(text, at);
        if (c < 0x10000) {
            units += static_cast<char16_t>(c);
        } else {
            // 0xD7C0 is 0xD800 less 0x10000 >> 10, so the offset of the pairs is already taken
            // off. U+1F600 becomes 0xD83D and 0xDE00.
            units += static_cast<char16_t>(0xD7C0 + (c >> 10));
            units += static_cast<char16_t>(0xDC00 + (c & 0x3FF));
        }
    }
    return units;
}
std::string FromUtf16(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (std::size_t i = 0; i < units.size(); ++i) {
        const char32_t c = units[i];
        const bool isFirst = c >= 0xD800 && c < 0xDC00, isSecond = c >= 0xDC00 && c < 0xE000;
        // The second half is consumed only when it really follows; a lone half becomes U+FFFD and
        // the unit after it is read on its own.
        if (isFirst && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
            Put(text, 0x10000 + ((c & 0x3FF) << 10) + (units[++i] & 0x3FFu));
        } else {
            Put(text, isFirst || isSecond ? kUnreadable : c);
        }
    }
    return text;
}
std::size_t TextLength(std::string_view text) {
    std::size_t length = 0;
    for (std::size_t at = 0; at < text.size();) length += Take(text, at) < 0x10000 ? 1 : 2;
    return length;
}
std::string TextPart(std::string_view text, std::size_t from, std::size_t count) {
    // A `from` equal to the length gives empty text. A cut through a pair leaves half of it, which
    // comes back as U+FFFD.
    return FromUtf16(std::u16string_view(ToUtf16(text)).substr(from, count));
}

std::string ToUpper(std::string_view text) {
    return EachLetter(text, [](char32_t c) { return g_unichar_toupper(c); });
}
std::string ToLower(std::string_view text) {
    return EachLetter(text, [](char32_t c) { return g_unichar_tolower(c); });
}
std::string WithoutAccents(std::string_view text) {
    return EachLetter(text, [](char32_t c) -> char32_t {
        gunichar parts[G_UNICHAR_MAX_DECOMPOSITION_LENGTH];
        // An accent shows as a second part among the combining marks U+0300 to U+036F: U+00FC
        // splits into u and U+0308 and becomes u. Characters that split into something else, such
        // as Korean syllables, are kept whole.
        const bool hasAccent =
            g_unichar_fully_decompose(c, false, parts, std::size(parts)) > 1 && parts[1] >= 0x300 && parts[1] < 0x370;
        return hasAccent ? parts[0] : c;
    });
}
bool SameInAnyCase(std::string_view a, std::string_view b) { return ToUpper(a) == ToUpper(b); }

std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyParts empty) {
    std::vector<std::string> parts;
    const auto add = [&](std::string_view part) {
        if (!part.empty() || empty == EmptyParts::Keep) parts.emplace_back(part);
    };
    // An empty separator would be found at 0 without end, so the text then stays in one part.
    if (!separator.empty()) {
        for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size())) {
            add(text.substr(0, end));
        }
    }
    // What follows the last separator is a part too: "a," gives "a" and "", and empty text gives
    // one empty part unless those are dropped.
    add(text);
    return parts;
}
std::string Join(std::span<const std::string> parts, std::string_view separator) {
    std::string text;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so an empty first part is still followed by a
        // separator.
        if (&part != parts.data()) text += separator;
        text += part;
    }
    return text;
}
std::string Replace(std::string_view text, std::string_view part, std::string_view with) {
    // Relies on Split keeping empty parts: "a,,b" with "-" for "," becomes "a--b". An empty `part`
    // changes nothing.
    return Join(Split(text, part), with);
}

std::string Trim(std::string_view text) {
    return std::string(Trimmed(text, [](char32_t c) { return g_unichar_isspace(c) != 0; }));
}
std::string Trim(std::string_view text, std::string_view characters) {
    // Decoded first, so that a character of several bytes is compared as a whole and not byte by
    // byte.
    std::u32string some;
    for (std::size_t at = 0; at < characters.size();) some += Take(characters, at);
    return std::string(Trimmed(text, [&](char32_t c) { return some.find(c) != some.npos; }));
}

}  // namespace engine
