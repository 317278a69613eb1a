/*
 * Reads the tile section of the remote configuration and turns its colour texts into colours.
 * ColorOf gives nothing for a text it cannot read; ReadHtmlColors then leaves that text out, so
 * its result may be shorter than its input, while HoldColor falls back to the default colour.
 */
#include "game/tiles/TileConfig.h"

#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {
namespace {

constexpr std::pair<std::string_view, const char*> kNames[] = {
    {"aqua", "#0FF"},      {"black", "#000"},       {"blue", "#00F"},         {"brown", "#A52A2A"},
    {"cyan", "#0FF"},      {"darkblue", "#00008B"}, {"fuchsia", "#F0F"},      {"gray", "#808080"},
    {"green", "#008000"},  {"grey", "#808080"},     {"lightblue", "#ADD8E6"}, {"lime", "#0F0"},
    {"magenta", "#F0F"},   {"maroon", "#800000"},   {"navy", "#000080"},      {"olive", "#808000"},
    {"orange", "#FFA500"}, {"purple", "#800080"},   {"red", "#F00"},          {"silver", "#C0C0C0"},
    {"teal", "#008080"},   {"white", "#FFF"},       {"yellow", "#FF0"}};

std::optional<engine::Color> ColorOf(std::string text) {
    // The cast is needed because tolower is undefined for negative char values. Lower case lets
    // "Teal" match the table.
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    for (const auto& [name, hex] : kNames) {
        // The replaced text starts with # and can match no further name, so the loop may simply
        // run on.
        if (name == text) text = hex;
    }
    if (!text.starts_with('#') || text.find_first_not_of("0123456789abcdefABCDEF", 1) != text.npos) return std::nullopt;
    // The sizeof counts the closing null and is 5. "#F80" has 4 characters, so each digit is
    // doubled to give FF8800, while "#FF8800" has 7 and keeps its digits.
    const std::size_t repeats = text.size() <= sizeof "RGBA" ? 2 : 1;
    std::string digits;
    for (const char digit : text.substr(1)) digits.append(repeats, digit);
    // Turns away odd lengths: "#FF" becomes four digits and "#FF880" stays at five.
    if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
    return engine::Color::FromHex(digits);
}

}  // namespace

std::vector<engine::Color> ReadHtmlColors(std::span<const std::string> texts) {
    std::vector<engine::Color> found;
    for (const std::string& text : texts) {
        if (const auto color = ColorOf(text)) found.push_back(*color);
    }
    return found;
}

engine::Color TileConfigItem::HoldColor() const { return ColorOf(holdColor).value_or(engine::Color()); }

TileConfig TileConfig::Current() {
    return ReadSection<TileConfig>(ConfigManager::Instance().GameConfigsFrb().defaultConfig.tileConfig);
}

const TileConfigItem* TileConfig::GetConfigItem(std::string_view type) const {
    const auto found = std::find_if(tiles.begin(), tiles.end(), [&](const auto& item) { return item.type == type; });
    // The first item of that type wins. The pointer leads into tiles, so this TileConfig must
    // outlive its use.
    return found == tiles.end() ? nullptr : &*found;
}

}  // namespace game
