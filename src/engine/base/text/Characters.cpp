#include "engine/base/text/Characters.h"

#include <unicode/ubrk.h>

namespace engine {
namespace {

// The text's nearest border between characters, as `find` looks for it.
std::size_t Border(const std::string& text, std::size_t at, std::int32_t (*find)(UBreakIterator*, std::int32_t),
                   std::size_t end) {
    UErrorCode error = U_ZERO_ERROR;
    UText* bytes = utext_openUTF8(nullptr, text.data(), static_cast<std::int64_t>(text.size()), &error);
    UBreakIterator* borders = ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
    ubrk_setUText(borders, bytes, &error);
    const std::int32_t found = U_SUCCESS(error) ? find(borders, static_cast<std::int32_t>(at)) : UBRK_DONE;
    ubrk_close(borders);
    utext_close(bytes);
    return found == UBRK_DONE ? end : static_cast<std::size_t>(found);
}

}  // namespace

std::size_t CharacterBefore(const std::string& text, std::size_t at) { return Border(text, at, &ubrk_preceding, 0); }
std::size_t CharacterAfter(const std::string& text, std::size_t at) {
    return Border(text, at, &ubrk_following, text.size());
}

}  // namespace engine
