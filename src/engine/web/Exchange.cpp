/*
 * Looks up an answer's header, the first if a name is repeated, and recognises a sign-in page by
 * status, method and content type.
 */
#include "engine/web/Exchange.h"

#include "engine/base/text/Text.h"

namespace engine {

std::string Exchange::Header(std::string_view name) const {
    const auto header =
        std::ranges::find_if(answerHeaders, [&](const auto& h) { return SameInAnyCase(h.first, name); });
    return header == answerHeaders.end() ? "" : header->second;
}

bool Exchange::IsLoginPage() const {
    return status / 100 == 2 && method != "HEAD" && ToLower(Header("Content-Type")).starts_with("text/html");
}

}  // namespace engine
