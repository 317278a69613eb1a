/*
 * Shows a best score in the colour of its difficulty, and redraws it as a growing share of the
 * full number while the card opens.
 */
#include "game/songlists/card/decor/HighScoreText.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

namespace game {

using namespace engine;

void HighScoreText::SetHighScore(int score, const std::string& difficulty) {
    if (!_text) return;
    if (score < 0) return _text->SetText("");
    highScore_ = score;
    ApplyEased(1);
    const auto& colors =
        Singleton::FeatureConfig().CustomUIKpop.IsEnabled() ? _difficultyColorsKPop : _difficultyColors;
    // An unknown difficulty keeps the present colour; the label's own alpha is kept in either
    // case.
    if (const auto found = colors.find(difficulty); found != colors.end())
        _text->color = found->second.WithAlpha(_text->color.a);
}

void HighScoreText::ApplyEased(float eased) {
    // A score of 12000 at 0.25 shows 3000. Multiplying as double keeps large scores exact, which
    // float cannot do above 16777216.
    if (_text)
        _text->text = FormatNumber(RoundToInt(static_cast<double>(std::clamp(eased, 0.0f, 1.0f)) * highScore_), "N0");
}

}  // namespace game
