#pragma once
#include "engine/ui/Label.h"

namespace game::vellotap {

// A text that is too long for its box runs through it, twice, one copy behind the other.
class MoveTextBox final : public engine::Component {
public:
    bool _useRichTextLabels = false;
    engine::Ref<engine::Label> textProA, textProB, textA, textB;
    engine::Ref<engine::RectBox> rectTransform;  // its own box when none is set
    float speed = -100;                          // units a second; below 0 to the left
    float offset = 50;                           // between the copies
    bool onlyLongCharacter = false;              // what fits stays where it is
    float timeDelayRunText = 0;                  // before it starts again, together with its partner
    engine::Ref<MoveTextBox> partner;

    const std::string& Text() const { return currentText; }
    void SetText(const std::string& text) {
        if (text != currentText) UpdateText(text);
    }
    void SetColor(engine::Color color);
    void UpdateText(const std::string& textValue);
    void Init();
    void KillCoroutine();
    bool isDelayToRun() const { return isLongChar && partner && partner->isLongChar; }
    engine::Vec3 ConvertPosition(engine::Vec3 place);
    static float Convert(float currentValue);
    DESCRIBED(MoveTextBox, _useRichTextLabels, textProA, textProB, textA, textB, rectTransform, speed, offset,
              onlyLongCharacter, timeDelayRunText, partner)

private:
    void OnCreated() override { offsetCache = offset; }
    void OnFrame() override;
    void OnDisabled() override { KillCoroutine(); }
    engine::Label* First() const { return (_useRichTextLabels ? textProA : textA).Get(); }
    engine::Label* Second() const { return (_useRichTextLabels ? textProB : textB).Get(); }
    engine::Routine DelayToStartRun();

    float withText = 0, withParent = 0, limitLeft = 0, limitRight = 0, limit = 0, offsetCache = 0;
    bool isLongChar = false, isDirty = true, isRun = false;
    engine::Ref<engine::Entity> swapTrans;  // the copy that runs behind; in the middle, it is time to begin anew
    engine::Started DelayToStartRunCoroutine;
    engine::Vec3 tempVector{0};
    std::string currentText;
};

}  // namespace game::vellotap
