#include "game/devtools/console/MaskSecrets.h"

#include "engine/base/text/Pattern.h"

namespace game {

std::string MaskSecrets(const std::string& key, const std::string& value) {
    using engine::Pattern;
    static constexpr const char* kSecret = "password|passwd|secret|token|(access|app|api|dev|private)_?key";
    static const Pattern name(kSecret, Pattern::Case::Any);
    // JSON inside a JSON string has its quotes escaped.
    static constexpr const char* kValue = R"re((?:\\+"[^"]*"|"(?:[^"\\]|\\.)*"|\[[^\]]*\]|[^\s,"{}\[\]]+))re";
    static const Pattern member(std::string(R"re(("[^"]*(?:)re") + kSecret + R"re()[^"]*"\s*:\s*))re" + kValue,
                                Pattern::Case::Any);
    return name.IsIn(key) && !value.empty() ? "***" : member.Replace(value, R"(\1"***")");
}

}  // namespace game
