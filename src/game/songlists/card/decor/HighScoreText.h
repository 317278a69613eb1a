#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A part of a card that follows its opening.
class IEasedAnimatable {
public:
    virtual ~IEasedAnimatable() = default;
    virtual void ApplyEased(float eased) = 0;  // from 0, closed, to 1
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
