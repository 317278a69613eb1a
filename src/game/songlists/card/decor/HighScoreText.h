#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A part of a card that is animated while the card opens and closes.
class IEasedAnimatable {
public:
    virtual ~IEasedAnimatable() = default;
    virtual void ApplyEased(float eased) = 0;  // 0 is closed, 1 is open
};

// The best score, which counts up as its card opens.
class HighScoreText : public engine::Component, public IEasedAnimatable {
public:
    engine::Ref<engine::Label> _text;
    std::map<std::string, engine::Color> _difficultyColors, _difficultyColorsKPop;

    void SetHighScore(int score, const std::string& difficulty);
    void ApplyEased(float eased) override;
    DESCRIBED(HighScoreText, _text, _difficultyColors, _difficultyColorsKPop)

private:
    int highScore_ = 0;
};

}  // namespace game
