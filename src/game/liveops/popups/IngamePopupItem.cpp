/*
 * Fills one card from a message and turns its two buttons into actions. Initialize must come
 * first, because popupId and both buttons read popupData. A button passes its action to
 * ExecuteAction and then raises OnPopupClose with the result, from which the carousel decides
 * whether one card or all of them go.
 */
#include "game/liveops/popups/IngamePopupItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/kit/actions/ActionSystem.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/liveops/popups/CommunicationEventTracking.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/liveops/popups/TestIngamePopup.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/LoadWebImage.h"

namespace game {
namespace {

// The key is its own fallback, so a text without a translation is shown as written.
std::string TextOf(const std::string& key) { return key.empty() ? key : LocalizationData::Get(key, key); }

// The code is a bit for the vertical part (256 top, 512 middle, 1024 bottom, ...) and one for the horizontal part
// (1 left, 2 centre, 4 right, ...). Any other is top left.
void Align(engine::Label& label, int code) {
    // 514 is 512 + 2, which gives across 2 and down 2: centre and middle. 1028 is 1024 + 4, which
    // gives right and bottom. In 0 no bit is set, so it counts as unknown and falls to top left.
    const unsigned across = static_cast<unsigned>(code) & 0xFF, down = static_cast<unsigned>(code) >> 8;
    const bool isKnown = std::has_single_bit(across) && std::has_single_bit(down) && across <= 32 && down <= 32;
    label.align = isKnown && (across == 2 || across == 32) ? engine::TextAlign::Center
                  : isKnown && across == 4                 ? engine::TextAlign::Right
                                                           : engine::TextAlign::Left;
    label.level = !isKnown || down == 1 ? engine::TextLevel::Top
                  : down == 4           ? engine::TextLevel::Bottom
                                        : engine::TextLevel::Middle;
}

}  // namespace

const std::string& IngamePopupItem::popupId() const { return popupData->popupId; }

void IngamePopupItem::Initialize(std::shared_ptr<const IngamePopup> ingamePopup) {
    popupData = std::move(ingamePopup);
    const IngamePopup& popup = *popupData;
    title->text = TextOf(popup.title);
    content->text = TextOf(popup.content);
    content->size = static_cast<float>(std::max(popup.contentTextSize, 0));
    Align(*content, popup.contentTextAlignment);

    engine::RectBox& body = engine::RectBox::Need(contentScroll->Owner());
    const bool isFull = popup.contentHeight <= 0;
    // The height is cut so that padding and body together stay within the full height: padding 100
    // and height 450 give 485 - 100 = 385. A height of 0 or less means the full area, and the
    // padding is then ignored.
    body.SetHeight(isFull ? FULL_CONTENT_HEIGHT
                          : std::min(popup.contentHeight, FULL_CONTENT_HEIGHT - popup.contentTopPadding));
    body.SetAnchoredPosition({body.AnchoredPosition().x, isFull ? 0 : -std::max(popup.contentTopPadding, 0.f)});
    // Needs the text, its size and the body's height, so it comes after them. A short text gets a
    // box as tall as the body, which lets the vertical alignment work; a longer one outgrows the
    // body and can scroll.
    content->Box().SetHeight(std::max(body.Height(), content->Measure(content->Box().Width()).y));

    closeBtn->SetActive(popup.showCloseButton);
    confirmBtn->SetActive(popup.showConfirmButton);
    if (!popup.buttonConfirmText.empty()) confirmBtnTxt->text = TextOf(popup.buttonConfirmText);
    else confirmBtnTxt->text = LocalizationData::Get("liveops.confirm");

    if (!IsWebAddress(popup.backgroundImageUrl)) return;
    // Hiding comes before the request, so a callback that runs at once still leaves the card
    // active.
    Owner().SetActive(false);  // until its picture is there
    backgroundImg->ForceUpdateImgUrl(popup.backgroundImageUrl, {*this, [this] { Owner().SetActive(true); }});
}

void IngamePopupItem::OnFrame() {
    // Asked anew each frame, so the lock and the bar follow any change of the text's height.
    const bool isLong = contentScroll->Room().y > 0;
    contentScroll->locked = !isLong;
    if (contentScrollbar) contentScrollbar->color = {1, 1, 1, isLong ? 128 / 255.f : 0};
}

void IngamePopupItem::ButtonClose_OnClick() {
    CommunicationEventTracking::LogIngamePopupClose(popupId());
    const engine::Ref<TestIngamePopup> panel = TestIngamePopup::Testing();
    if (panel) panel->Show();
    // With a test panel open, closing returns to the panel and the message's own action is not
    // run. The event comes last, since its handler may destroy this card.
    OnPopupClose(!panel && ExecuteAction(popupData->onClose, false));
}

void IngamePopupItem::ButtonConfirm_OnClick() { OnPopupClose(ExecuteAction(popupData->onConfirm, true)); }

bool IngamePopupItem::ExecuteAction(const std::string& actionJson, bool isConfirm) const {
    // The id is copied, because the action may report back after the card has gone. Only the
    // confirm button logs clicks; the close button has its own event.
    const auto click = [isConfirm, id = popupId()](const std::string& what) {
        if (isConfirm) CommunicationEventTracking::LogIngamePopupClick(id, what);
    };
    const auto action =
        actionJson.empty() ? nullptr : ActionSystem::GenerateAction(actionJson, ActionFrom::INGAME_POPUP);
    if (action) action->Run(std::bind_front(click, action->GetDescription()), std::bind_front(click, "action_fail"));
    else click("action_fail");
    // Tells whether an action could be made from the text, not whether it succeeded; a failure
    // while it runs only reaches the log through the second callback.
    return action != nullptr;
}

}  // namespace game
