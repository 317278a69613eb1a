#include "engine/ui/Style.h"

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"

namespace engine {

const Style& TheStyle() {
    static PerRun<Style> style;
    return *style;
}
AT_LOAD(Color::KnowNames([](std::string_view name) { return TheStyle().FindColor(name); }));

Style::Style() {
    const auto text = TheResources().Read("style", ".json");
    if (!text) {
        LogError("there is no style.json");
        return;
    }
    for (const Problem& p : ReadJson(*this, *text, kReplacingJson, "style.json")) LogError(p.place + ": " + p.what);
}

template <class T>
static const T& Find(const std::map<std::string, T>& all, std::string_view name, const char* kind) {
    static const T plain{};
    const auto found = all.find(std::string(name));
    if (found != all.end()) return found->second;
    LogError("the style has no " + std::string(kind) + " " + std::string(name));
    return plain;
}
const TextStyle& Style::Text(std::string_view name) const { return Find(texts, name, "text"); }
Color Style::GetColor(std::string_view name) const { return Find(colors, name, "colour"); }
std::optional<Color> Style::FindColor(std::string_view name) const {
    const auto found = colors.find(std::string(name));
    return found == colors.end() ? std::optional<Color>() : found->second;
}
const StyleMove& Style::Move(std::string_view name) const { return Find(moves, name, "move"); }
float Style::Length(std::string_view name) const { return Find(lengths, name, "length"); }

}  // namespace engine
