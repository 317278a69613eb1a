#pragma once
// Regular expressions with named groups: (?P<lane>\d+)
#include "engine/base/Prelude.h"

namespace re2 {
class RE2;
}

namespace engine {

// What was found, as views into the searched text.
struct PatternMatch {
    std::string_view operator[](std::size_t group) const { return groups.at(group); }  // 0 is the whole
    std::string_view operator[](std::string_view name) const;                          // throws for an unknown one
    std::vector<std::string_view> groups;
    std::shared_ptr<const re2::RE2> expression;
};

class Pattern {
public:
    enum class Case : bool { Exact, Any };
    Pattern(std::string_view expression, Case letters = Case::Exact);  // throws when it is no expression
    bool IsIn(std::string_view text) const;
    std::optional<PatternMatch> Find(std::string_view text, std::size_t from = 0) const;
    std::vector<PatternMatch> FindAll(std::string_view text) const;
    std::string Replace(std::string_view text, std::string_view with) const;  // \1 stands for the first group
    static std::string Escape(std::string_view text);                         // to be found as it stands

private:
    std::shared_ptr<const re2::RE2> expression_;
};

}  // namespace engine
