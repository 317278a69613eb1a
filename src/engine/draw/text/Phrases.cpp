#include "engine/draw/text/Phrases.h"

#include <glib.h>

namespace engine {
namespace {

enum class Letter : std::uint8_t { Hiragana, Katakana, Kanji, Opening, Mark, Other };

Letter KindOf(gunichar sign) {
    if (sign >= 0x3041 && sign <= 0x309F) return Letter::Hiragana;
    if (sign >= 0x30A1 && sign <= 0x30FF) return Letter::Katakana;
    if ((sign >= 0x4E00 && sign <= 0x9FFF) || sign == 0x3005) return Letter::Kanji;
    if (g_unichar_type(sign) == G_UNICODE_OPEN_PUNCTUATION) return Letter::Opening;
    const bool isWide = sign >= 0x3000 && sign <= 0xFF60;
    return g_unichar_isspace(sign) || (isWide && g_unichar_ispunct(sign)) ? Letter::Mark : Letter::Other;
}

// Endings are written in hiragana; the next word begins with another kind of letter.
bool BeginsPhrase(Letter before, Letter now) {
    if (before == Letter::Opening || now == Letter::Mark) return false;
    if (before == Letter::Mark || now == Letter::Opening) return true;
    return now != Letter::Hiragana &&
           (before == Letter::Hiragana || (before == Letter::Katakana && now == Letter::Kanji) ||
            (before == Letter::Kanji && now == Letter::Katakana));
}

bool IsPrefix(std::string_view phrase) { return phrase == "お" || phrase == "ご"; }  // "ご意見"

}  // namespace

std::vector<TextPhrase> JapanesePhrases(const std::string& text) {
    std::vector<TextPhrase> phrases;
    bool isJapanese = false;
    Letter before = Letter::Mark;
    for (const char *start = text.c_str(), *at = start; *at != 0; at = g_utf8_next_char(at)) {
        const auto byte = static_cast<std::size_t>(at - start);
        const Letter now = KindOf(g_utf8_get_char(at));
        isJapanese = isJapanese || now == Letter::Hiragana || now == Letter::Katakana;
        const bool begins =
            phrases.empty() || (BeginsPhrase(before, now) && !IsPrefix(std::string_view(text).substr(
                                                                 phrases.back().begin, byte - phrases.back().begin)));
        if (begins) phrases.push_back({byte, byte});
        phrases.back().end = byte + static_cast<std::size_t>(g_utf8_next_char(at) - at);
        before = now;
    }
    return isJapanese ? phrases : std::vector<TextPhrase>();
}

std::vector<TextPhrase> NumberPhrases(std::string_view text) {
    constexpr std::string_view kDigits = "0123456789";
    std::vector<TextPhrase> phrases;
    for (const std::string_view word : {"No. ", "Nr. "}) {
        for (std::size_t at = text.find(word); at != std::string_view::npos; at = text.find(word, at + 1)) {
            const std::size_t number = at + word.size();
            const std::size_t end = std::min(text.find_first_not_of(kDigits, number), text.size());
            if (end > number) phrases.push_back({at, end});
        }
    }
    return phrases;
}

}  // namespace engine
