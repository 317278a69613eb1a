#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectBox;
}  // namespace engine

namespace game {

// A component beside a label that blends its colour between two others.
class ITextColorLerp {
public:
    virtual ~ITextColorLerp() = default;
    virtual void SetColorFrom(engine::Color color) = 0;
    virtual void SetColorTo(engine::Color color) = 0;
    virtual void ResetColors() = 0;
};

// A marquee: one line of text that scrolls to the left when it is wider than its box, and otherwise stands as its label
// aligns it. Nest templates/kit/Marquee and override the label of its child "Text"; the second copy follows that one.
class MoveTextBox : public engine::Component {
public:
    engine::Ref<engine::Label> textA, textB;
    float offset = 90;                  // between the copies
    engine::Ref<MoveTextBox> _partner;  // when both are long, they start each pass together
    float timeDelayRunText = 0;         // seconds that such a pair rests; 0: as remote configuration says

    // For shelves of small tiles, where nothing scrolls: a long text takes as many lines, in smaller letters if need
    // be.
    int lines = 0;
    engine::Ref<engine::RectBox> below;  // moves down when the text takes more lines
    bool isName = false;                 // the text is a person's name, and a long one is shortened to the last name

    const std::string& Text() const { return _currentText; }
    void SetText(std::string text);
    engine::Color Color() const;
    void SetColor(engine::Color color);
    void AssignColorFrom(engine::Color color);
    void AssignColorTo(engine::Color color);
    void ResetColor();
    void SyncColorFromA();

    void Init();  // lays the copies out, at the start of a pass
    bool IsRunning() const { return isRun; }
    static float Convert(float x);  // to even tenths of a pixel, so that letters do not shimmer
    DESCRIBED(MoveTextBox, textA, textB, offset, _partner, timeDelayRunText, lines, below, isName, SetText)

private:
    void OnFirstFrame() override;
    void OnEnabled() override { _pollTimer = CHANGE_POLL_INTERVAL; }
    void OnLateFrame() override;
    bool isDelayToRun() const { return _isLongChar && _partner && _partner->Active() && _partner->_isLongChar; }
    bool HasChanged();
    void Stand();
    void Rest(float seconds);
    void Place() const;
    void EachLerp(engine::FunctionRef<void(ITextColorLerp&)> act) const;

    static constexpr float CHANGE_POLL_INTERVAL = 0.2f;
    static constexpr float kReadingTime = 1.5f;  // a pass begins when the first words have been read
    std::string _currentText;
    float speed = -100;
    float _withText = -1, _withParent = -1;
    float travelled_ = 0, rested_ = 0, reading_ = 0, _pollTimer = 0;
    float lineHeight_ = 0, belowAt_ = 0;
    bool _isLongChar = false, isRun = false;
};

// Every label takes rich text, so the marquee for that is the same one.
using MoveTMPBox = MoveTextBox;

}  // namespace game
