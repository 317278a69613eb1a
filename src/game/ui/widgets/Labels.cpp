/*
 * Small components, independent of one another, that work on a label from engine callbacks or
 * direct calls. Some write its text, from a countdown, a translation or the version; others read
 * it to measure, count or shrink it.
 */
#include "game/ui/widgets/Labels.h"

#include "engine/base/text/Text.h"
#include "engine/draw/TextRenderer.h"
#include "engine/ui/Label.h"
#include "game/config/app/GameConst.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/ui/LocalizationData.h"

namespace game {

void UITimer::Init(float time, bool run) {
    // Kept in both, as Run starts over from countdownTime.
    timer = countdownTime = time;
    shouldStart = false;
    Show();
    if (run) Run();
}

void UITimer::Run() {
    shouldStart = true;
    timer = countdownTime;
    OnStart();
}

void UITimer::OnFrame() {
    if (!shouldStart) return;
    // Stops at exactly zero, so "0s" is shown before OnComplete; rounding up in Show keeps "1s"
    // while 0.2 seconds are left.
    timer = std::max(timer - engine::TheClock().delta, 0.0f);
    Show();
    if (timer > 0) return;
    // Cleared before OnComplete, so that a handler may call Run again without its restart being
    // undone.
    shouldStart = false;
    OnComplete();
}

void UITimer::Show() const {
    if (countText) countText->text = std::to_string(static_cast<int>(std::ceil(timer))) + "s";
}

void TextArea::Show(std::string text) {
    lable->text = std::move(text);
    lable->Owner().SetActive(true);
}

void TextArea::Hide() {
    if (lable) lable->Owner().SetActive(false);
}

engine::Routine PreferredImageToText::Follow() const {
    co_await engine::Seconds(0.2);
    if (!textFolow) co_return;
    if (textFolow->fits) textFolow->size = preferredFont;
    (rectImg ? *rectImg : engine::RectBox::Need(Owner())).SetWidth(textFolow->Measure().x + 10);
}

void UITextHelper::OnEnabled() {
    if (!uiText) uiText = Owner().Get<engine::Label>();
    if (uiText) LogV2::LogError(std::to_string(engine::TextLength(uiText->text)));
}

void NetworkAwareText::OnEnabled() {
    Owner().Get<engine::Label>()->text = LocalizationData::Get(DeviceUtils::HasInternet() ? key : offlineKey);
}

void VersionLabel::OnFirstFrame() {
    if (!lbVersion) lbVersion = Owner().Get<engine::Label>();
    lbVersion->text = std::string("v") + GameConst::VERSION;
}

void BestFitTextMesh::Refresh() {
    if (!textMesh) textMesh = Owner().Get<engine::TextRenderer>();
    // Only the first size is kept, so repeated calls do not shrink the text further. With size 10,
    // ratio 0.95, room for 10 characters and a text of 20, 4.75 is cut to 4.
    if (!cacheFontSize) cacheFontSize = textMesh->style.size;
    const auto length = static_cast<float>(engine::TextLength(textMesh->text)), room = static_cast<float>(defineLength);
    textMesh->style.size =
        room > 0 && room < length ? std::trunc(ratio * *cacheFontSize * room / length) : *cacheFontSize;
}

}  // namespace game
