/*
 * Wraps RE2 so that a search gives views into the caller's text. The constructor compiles the
 * expression once and throws when it is malformed; Find does the matching, and IsIn and FindAll
 * are built on it. A match shares ownership of the compiled expression, so its groups can be asked
 * for by name even after the Pattern is gone, but the searched text must outlive the match.
 */
#include "engine/base/text/Pattern.h"

#include <re2/re2.h>

namespace engine {

std::string_view PatternMatch::operator[](std::string_view name) const {
    return groups.at(static_cast<std::size_t>(expression->NamedCapturingGroups().at(std::string(name))));
}

Pattern::Pattern(std::string_view expression, Case letters) {
    re2::RE2::Options options;
    options.set_log_errors(false);
    options.set_case_sensitive(letters == Case::Exact);
    expression_ = std::make_shared<re2::RE2>(re2::StringPiece(expression.data(), expression.size()), options);
    if (!expression_->ok()) {
        throw std::invalid_argument("not a pattern: " + std::string(expression) + ": " + expression_->error());
    }
}

bool Pattern::IsIn(std::string_view text) const { return Find(text).has_value(); }

std::optional<PatternMatch> Pattern::Find(std::string_view text, std::size_t from) const {
    // One more than the groups of the expression, because place 0 takes the whole match.
    std::vector<re2::StringPiece> found(static_cast<std::size_t>(expression_->NumberOfCapturingGroups()) + 1);
    const re2::StringPiece all(text.data(), text.size());
    // The full text goes in with a start position instead of being cut, so ^ does not match anew
    // at `from`.
    if (from > text.size() || !expression_->Match(all, from, text.size(), re2::RE2::UNANCHORED, found.data(),
                                                  static_cast<int>(found.size()))) {
        return std::nullopt;
    }
    PatternMatch match{{}, expression_};
    for (const re2::StringPiece& group : found) match.groups.emplace_back(group.data(), group.size());
    return match;
}

std::vector<PatternMatch> Pattern::FindAll(std::string_view text) const {
    std::vector<PatternMatch> all;
    std::size_t from = 0;
    while (auto match = Find(text, from)) {
        const std::size_t end = static_cast<std::size_t>((*match)[0].data() - text.data()) + (*match)[0].size();
        // An empty match would be found again at the same place forever, so the search steps on by
        // one. "x*" in "ab" matches emptily at 0, 1 and 2; then `from` is 3, beyond the end, and
        // Find gives nothing.
        from = (*match)[0].empty() ? end + 1 : end;
        all.push_back(std::move(*match));
    }
    return all;
}

std::string Pattern::Replace(std::string_view text, std::string_view with) const {
    std::string changed(text);
    re2::RE2::GlobalReplace(&changed, *expression_, re2::StringPiece(with.data(), with.size()));
    return changed;
}

std::string Pattern::Escape(std::string_view text) {
    return re2::RE2::QuoteMeta(re2::StringPiece(text.data(), text.size()));
}

}  // namespace engine
