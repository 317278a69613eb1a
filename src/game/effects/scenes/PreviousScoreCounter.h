#pragma once

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Counts the best score so far up from 0, with a ticking sound.
class PreviousScoreCounter : public engine::Component {
public:
    engine::Ref<engine::Label> _mainText, _borderText;
    float _duration = 1, _fps = 30;

    void StartCountingUp(int target);  // nothing for 0 or less
    DESCRIBED(PreviousScoreCounter, _mainText, _borderText, _duration, _fps)

private:
    void OnCreated() override { Write(0); }
    void OnDisabled() override;
    void Write(int score) const;
    engine::Routine Count(int target);
    engine::Started counting_;
};

}  // namespace game
