#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Clip;
class Label;
}  // namespace engine

namespace game {

// The score of a result card, which counts up with rising ticks.
class ResultCardScoreTextView : public engine::Component {
public:
    engine::Curve _scoreAnimmationCurve;
    engine::Ref<engine::Clip> _scoreTweenSFX;
    float _tweenDuration = 1;  // seconds
    engine::Ref<engine::Label> _scoreText;

    void SetScore(int score);
    void SetOutlineColor(engine::Color color) const;
    engine::Tween GetScoreTweener(int targetScore);  // to be put into a sequence; ends the tween of an earlier call
    DESCRIBED(ResultCardScoreTextView, _scoreAnimmationCurve, _scoreTweenSFX, _tweenDuration, _scoreText)

private:
    engine::Routine PlayTicks(int count);

    engine::Tween scoreTweener_;
    int currentScore_ = 0;
};

}  // namespace game
