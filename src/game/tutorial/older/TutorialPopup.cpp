/*
 * Copies a control into the popup at the same place on the screen and sets a tooltip next to it,
 * on the side towards the middle. OnSet only keeps the data; OnAfterShow makes the copy and
 * OnClose hides it, then tells the caller. The helper is a component for the controls themselves.
 */
#include "game/tutorial/older/TutorialPopup.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

// Marks a control that a TutorialPopup may explain, and holds what there is to say of it.
class TutorialPopupHelper : public Component {
public:
    int priority = 0;
    std::string contentForPopup, contentLocalized;
    void ReEnableLayoutGroup(Ref<Component> group) {
        After(0.15, {*this, [group] {
                         // The group may have gone during the delay, so the reference is tested
                         // only now.
                         if (group) group->SetEnabled(true);
                     }});
    }
    DESCRIBED(TutorialPopupHelper, priority, contentForPopup, contentLocalized)
};

// Explains a control: shows a copy of it above the dimming, with a word about it.
class TutorialPopup : public SVView {
public:
    Ref<RectBox> tooltip, arrow;
    Ref<Label> content;
    float widthContent = 360, padding = 0;
    bool shouldCloseWhenEnable = false;

    void OnSet(const Any& given) override { popupData_ = given.Or(TutorialPopupData()); }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        // The exchange resets the flag, so it closes one showing only. Without a control there is
        // nothing to copy, and the popup closes too.
        if (std::exchange(shouldCloseWhenEnable, false) || !popupData_.rect) return OnClose();
        const RectBox& control = *popupData_.rect;
        const Vec2 middle = Canvas::PointOn(Owner(), Canvas::Of(control.Owner())->ToScreen(control.WorldCenter()));
        rectObj_ = &Copy(control.Owner(), &Owner());
        if (auto* helper = rectObj_->Get<TutorialPopupHelper>()) helper->SetEnabled(false);
        RectBox& copy = RectBox::Need(*rectObj_);
        copy.Put(BoxPlace::Center);
        copy.SetSize(control.Size());
        copy.SetAnchoredPosition(middle);
        for (Button* button : rectObj_->GetAllBelow<Button>()) button->clicked += {this, &TutorialPopup::OnClose};
        PlaceTooltip(middle, control.Height());
    }
    void OnClose() override {
        SVView::OnClose();
        tooltip->Owner().SetActive(false);
        if (rectObj_) rectObj_->SetActive(false);  // it ends with this view
        // The data is emptied before the call, so a second OnClose finds no callback.
        if (const auto closed = std::exchange(popupData_, {}).OnClose) closed();
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(TutorialPopup, tooltip, arrow, content, widthContent, padding, shouldCloseWhenEnable)

private:
    // Towards the middle of the screen.
    void PlaceTooltip(Vec2 control, float controlHeight) const {
        constexpr float kLeastHeight = 100;
        content->text = popupData_.content;
        // Text is measured within the padding: at width 360 and padding 20 it gets 320, and 40 of
        // text plus 40 of padding is raised to 100.
        const Vec2 size(widthContent,
                        std::max(kLeastHeight, content->Measure(widthContent - 2 * padding).y + 2 * padding));
        // Signs of the control's side: (200, -300) gives (1, -1), and 0 counts as negative.
        const Vec2 outwards(control.x > 0 ? 1 : -1, control.y > 0 ? 1 : -1);
        tooltip->Owner().SetActive(true);
        tooltip->SetSize(size);
        // With a tooltip of 360 by 100, an arrow 20 high and a control 80 high at (200, -300), the
        // shift is (144, 110) and the tooltip lands at (56, -190).
        tooltip->SetAnchoredPosition(control -
                                     outwards * Vec2(0.4f * size.x, arrow->Height() + (controlHeight + size.y) / 2));
        // The same 0.4 as above takes the arrow back to the control's x, so change both together.
        arrow->SetAnchoredPosition(outwards * Vec2(0.4f * size.x, size.y / 2));
        ScaleTo(tooltip->Owner(), 1.0f, 0.5).From({1, 0, 1});
    }
    TutorialPopupData popupData_;
    Ref<Entity> rectObj_;
};

}  // namespace game
