#pragma once

namespace engine {
class TextRenderer;
}  // namespace engine

namespace game {

class StreakTextEffect;

// The streak number of one combo stage.
class ComboVFXView : public engine::Component {
public:
    engine::Ref<engine::TextRenderer> _textNumber, _textNumberShadow;
    engine::Ref<StreakTextEffect> _effect;
    std::string _prefix;

    void SetNumber(int number);
    void TriggerEffect(int streak) const;
    DESCRIBED(ComboVFXView, _textNumber, _textNumberShadow, _effect, _prefix)

private:
    int _currentNumber = -1;
};

}  // namespace game
