#include "game/safemode/vellotap/widgets/MoveTextBox.h"

#include "engine/base/math/Numbers.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

void MoveTextBox::SetColor(engine::Color color) {
    for (engine::Label* copy : {First(), Second()}) {
        if (copy) copy->color = color;
    }
}
void MoveTextBox::UpdateText(const std::string& textValue) {
    currentText = textValue;
    for (engine::Label* copy : {First(), Second()}) {
        if (copy) copy->SetText(textValue);
    }
    isDirty = true;
}

void MoveTextBox::Init() {
    engine::Label *first = First(), *second = Second();
    if (!isDirty || !first || !second) return;
    if (!rectTransform) rectTransform = engine::RectBox::Of(Owner());
    UpdateText(std::string(first->text));
    for (engine::Label* copy : {first, second}) copy->Box().SetWidth(copy->Measure().x);
    withText = first->Box().Width();
    withParent = rectTransform->Width();
    offset = offsetCache;
    if (!onlyLongCharacter && withParent > 2 * withText) offset = withParent / 2 - withText / 2;
    isLongChar = withParent < withText;
    first->Owner().SetLocalPosition({0, 0, 0});
    second->Owner().SetLocalPosition({withText + offset, 0, 0});
    second->Owner().SetActive(isLongChar);
    isDirty = false;
    limit = limitRight = withParent / 2 + withText / 2;
    limitLeft = -limit;
    isRun = isLongChar;
    swapTrans = second->Owner();
    KillCoroutine();
}

void MoveTextBox::KillCoroutine() {
    if (DelayToStartRunCoroutine.run) DelayToStartRunCoroutine.End();
    DelayToStartRunCoroutine = {};
}
engine::Routine MoveTextBox::DelayToStartRun() {
    const bool wasDelayed = isDelayToRun();
    co_await engine::Seconds(timeDelayRunText);
    DelayToStartRunCoroutine = {};
    isRun = true;
    if (wasDelayed)
        swapTrans = First()->Owner().LocalPosition().x < Second()->Owner().LocalPosition().x ? Second()->Owner()
                                                                                             : First()->Owner();
}

void MoveTextBox::OnFrame() {
    if (!isRun && partner && !partner->isRun && isDelayToRun() && !DelayToStartRunCoroutine.run)
        DelayToStartRunCoroutine = Start(DelayToStartRun());
    engine::Label *first = First(), *second = Second();
    if (!first || !second) return;
    if (first->text != currentText || second->text != currentText) UpdateText(std::string(first->text));
    if (first->Box().Width() != withText) isDirty = true;
    Init();
    if ((!isLongChar && onlyLongCharacter) || !isRun) return;
    const engine::Vec3 step{speed * engine::TheClock().delta, 0, 0};
    for (engine::Label* copy : {first, second})
        copy->Owner().SetLocalPosition(ConvertPosition(copy->Owner().LocalPosition() + step));
    if (swapTrans->LocalPosition().x > 0) return;
    const bool waits = isDelayToRun();
    isDirty = true;
    Init();
    isRun = !waits;
}

// Lets text rest on even tenths of a unit.
float MoveTextBox::Convert(float currentValue) {
    const float tenths = static_cast<float>(engine::RoundAway(currentValue, 1)) * 10;
    return std::fmod(tenths, 2.0f) == 0 ? currentValue : (tenths + 1) / 10;
}
engine::Vec3 MoveTextBox::ConvertPosition(engine::Vec3 place) {
    return tempVector = {Convert(place.x), Convert(place.y), Convert(place.z)};
}

}  // namespace game::vellotap
