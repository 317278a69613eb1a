/*
 * Types a text by tweening a count of letters and showing the beginning of that length. Counting
 * and cutting both step through the text with First, so they agree on what a letter is.
 */
#include "engine/motion/TypedText.h"

#include "engine/draw/text/Markup.h"

namespace engine {
namespace {

// The length of what stands first: a letter, or a tag, which has none unless it is a picture.
struct Start {
    std::size_t bytes;
    int letters;
};
Start First(std::string_view text) {
    if (const std::size_t end = text[0] == '<' ? text.find('>') : text.npos; end != text.npos) {
        const MarkedText tag = ReadMarkup(text.substr(0, end + 1));
        const bool isPicture = tag.pieces.size() == 1 && !tag.pieces[0].sprite.empty();
        if (tag.plain.empty() || isPicture) return {end + 1, isPicture};
    }
    // Takes UTF-8 continuation bytes along, so that no character is cut in half.
    std::size_t bytes = 1;
    while (bytes < text.size() && (text[bytes] & 0xC0) == 0x80) ++bytes;
    return {bytes, 1};
}

}  // namespace

int CountLetters(std::string_view text) {
    int count = 0;
    while (!text.empty()) {
        const Start start = First(text);
        count += start.letters;
        text.remove_prefix(start.bytes);
    }
    return count;
}
std::string FirstLetters(std::string_view text, int letters) {
    std::size_t at = 0;
    while (at < text.size()) {
        const Start start = First(text.substr(at));
        letters -= start.letters;
        // Stops only at the letter too many, so tags right behind the last shown letter still come
        // along.
        if (letters < 0) break;
        at += start.bytes;
    }
    return std::string(text.substr(0, at));
}

TweenOf<int> TypeText(const Object& target, std::function<void(std::string)> show, std::string text, double seconds) {
    // Counted before the text is moved into the lambda. Mix rounds the count: of 10 letters, a
    // quarter of the way shows 3.
    const int all = CountLetters(text);
    TweenOf<int> tween(
        target, [] { return 0; },
        [show = std::move(show), text = std::move(text)](const int& count) { show(FirstLetters(text, count)); }, all,
        seconds);
    tween.SetEase(Ease::Linear);
    return tween;
}

}  // namespace engine
