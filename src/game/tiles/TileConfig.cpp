#include "game/tiles/TileConfig.h"

namespace game {
namespace {

std::optional<engine::Color> ColorOf(const std::string& text) {
    try {
        return engine::Color::FromText(text);
    } catch (const std::exception&) { return std::nullopt; }
}

}  // namespace

std::vector<engine::Color> TileConfigItem::Colors() const {
    std::vector<engine::Color> found;
    for (const std::string& text : colors) {
        if (const auto color = ColorOf(text)) found.push_back(*color);
    }
    return found;
}

engine::Color TileConfigItem::HoldColor() const { return ColorOf(holdColor).value_or(engine::Color()); }

const TileConfigItem* TileConfig::GetConfigItem(std::string_view type) const {
    const auto found = std::find_if(tiles.begin(), tiles.end(), [&](const auto& item) { return item.type == type; });
    return found == tiles.end() ? nullptr : &*found;
}

}  // namespace game
