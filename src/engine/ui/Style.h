#pragma once
#include "engine/draw/text/TextStyle.h"
#include "engine/motion/Ease.h"

namespace engine {

// How something comes, goes or answers a finger.
struct StyleMove {
    float seconds = 0.25f;
    Ease ease = Ease::OutExpo;
    float scale = 1, alpha = 1;  // where it begins, or what it becomes while it is pressed
    float rise = 0;              // from how far below it comes
    DESCRIBED(StyleMove, seconds, ease, scale, alpha, rise)
};

// The look that all screens share: resources/style.json. Data names its colours ("color": "gold") and types
// ("style": "title"), code asks here. What is not there is an error in the log, and something plain instead.
class Style {
public:
    Style();
    const TextStyle& Text(std::string_view name) const;
    Color GetColor(std::string_view name) const;
    std::optional<Color> FindColor(std::string_view name) const;
    const StyleMove& Move(std::string_view name) const;
    float Length(std::string_view name) const;  // radii and gaps

private:
    std::map<std::string, Color> colors;
    std::map<std::string, TextStyle> texts;
    std::map<std::string, float> lengths;
    std::map<std::string, StyleMove> moves;
    DESCRIBED(Style, colors, texts, lengths, moves)
};

const Style& TheStyle();

}  // namespace engine
