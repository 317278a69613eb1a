#include "game/safemode/sablestep/TwoLines.h"

#include "game/ui/LocalizationData.h"

namespace game::sablestep {
namespace {

std::string_view Trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}
std::pair<std::string, std::string> Parts(std::string_view text) {
    const std::size_t colon = text.find(':');
    return {Said(Trimmed(text.substr(0, colon))), Said(Trimmed(text.substr(colon + 1)))};
}

}  // namespace

std::string Said(std::string_view english) {
    return english.empty() ? "" : LocalizationData::Get("sablestep." + std::string(english), english);
}
std::string NumberAbove(std::string_view text) {
    const auto [name, value] = Parts(text);
    return "<b><size=84>" + value + "</size></b>\n<color=soft>" + name + "</color>";
}
std::string ValueBelow(std::string_view text) {
    const auto [name, value] = Parts(text);
    return "<b>" + name + "</b>\n<size=34>" + value + "</size>";
}

}  // namespace game::sablestep
