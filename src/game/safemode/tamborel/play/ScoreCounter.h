#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game::tamborel {

// Shows how much of the song's best score the player has.
class ScoreCounter final : public engine::Component {
public:
    engine::Ref<engine::Label> _scoreText;
    float Score() const { return static_cast<float>(_score); }
    void Reset();
    DESCRIBED(ScoreCounter, _scoreText)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void AddScore(int points);
    void Show() const;
    int _score = 0;
};

}  // namespace game::tamborel
