// What the earlier menus explained themselves with.
#include "game/tutorial/older/TutorialPopups.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/TutorialSong.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GamePlayMode.h"
#include "game/player/GlobalService.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/MsgTransformPos.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

namespace {

// Saves with each write, so a mark set when a popup opens lasts even if the game ends before the
// player answers.
void Store(const char* key, int value) {
    ThePreferences().SetInt(key, value);
    ThePreferences().Save();
}

// Callers may leave a callback unset; it is then passed over.
void Tell(const Delegate<void()>& callback) {
    if (callback) callback();
}

}  // namespace

// Marks a control that a TutorialPopup may explain, and holds what there is to say of it.
class TutorialPopupHelper : public Component {
public:
    int priority = 0;
    std::string contentForPopup, contentLocalized;
    void ReEnableLayoutGroup(Ref<Component> group) {
        After(0.15, {*this, [group] {
                         // Runs 0.15 seconds later, when the group may no longer exist.
                         if (group) group->SetEnabled(true);
                     }});
    }
    DESCRIBED(TutorialPopupHelper, priority, contentForPopup, contentLocalized)
};

// Explains one control for each showing: OnAfterShow copies it into this view and places the
// tooltip, and a click on a button in the copy closes the popup. The control itself stays
// untouched on its own screen.
class TutorialPopup : public SVView {
public:
    Ref<RectBox> tooltip, arrow;
    Ref<Label> content;
    float widthContent = 360, padding = 0;
    bool shouldCloseWhenEnable = false;

    void OnSet(const Any& given) override { popupData_ = given.Or(TutorialPopupData()); }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        // The flag is used up by the showing it closes. This return comes before the copy is made,
        // which is why OnClose must allow for an empty rectObj_.
        if (std::exchange(shouldCloseWhenEnable, false) || !popupData_.rect) return OnClose();
        const RectBox& control = *popupData_.rect;
        // The way goes through screen coordinates because the control may lie on another canvas
        // than this view.
        const Vec2 middle = Canvas::PointOn(Owner(), Canvas::Of(control.Owner())->ToScreen(control.WorldCenter()));
        rectObj_ = &Copy(control.Owner(), &Owner());
        // Only the copy's helper is switched off; the one on the original control keeps working.
        if (auto* helper = rectObj_->Get<TutorialPopupHelper>()) helper->SetEnabled(false);
        RectBox& copy = RectBox::Need(*rectObj_);
        copy.Put(BoxPlace::Center);
        // Size and position are set after Put, which changes how the box is anchored.
        copy.SetSize(control.Size());
        copy.SetAnchoredPosition(middle);
        for (Button* button : rectObj_->GetAllBelow<Button>()) button->clicked += {this, &TutorialPopup::OnClose};
        PlaceTooltip(middle, control.Height());
    }
    void OnClose() override {
        SVView::OnClose();
        tooltip->Owner().SetActive(false);
        if (rectObj_) rectObj_->SetActive(false);  // it ends with this view
        // The exchange hands out the callback and clears the data in one step, so closing twice
        // tells the caller once.
        Tell(std::exchange(popupData_, {}).OnClose);
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(TutorialPopup, tooltip, arrow, content, widthContent, padding, shouldCloseWhenEnable)

private:
    // Towards the middle of the screen.
    void PlaceTooltip(Vec2 control, float controlHeight) const {
        constexpr float kLeastHeight = 100;
        content->text = popupData_.content;
        // The padding counts on both sides: width 300 and padding 10 leave 280 for the text, and a
        // text 130 high makes a tooltip of 150.
        const Vec2 size(widthContent,
                        std::max(kLeastHeight, content->Measure(widthContent - 2 * padding).y + 2 * padding));
        // Points from the middle of the screen to the control's quarter; the tooltip goes the
        // opposite way, so it has room.
        const Vec2 outwards(control.x > 0 ? 1 : -1, control.y > 0 ? 1 : -1);
        tooltip->Owner().SetActive(true);
        tooltip->SetSize(size);
        // The arrow's height is the gap between control and tooltip: heights of 60 and 100 with an
        // arrow of 20 put the middles 20 + 80 = 100 apart.
        tooltip->SetAnchoredPosition(control -
                                     outwards * Vec2(0.4f * size.x, arrow->Height() + (controlHeight + size.y) / 2));
        // On the tooltip's edge that faces the control, shifted back by the same 0.4 of the width.
        arrow->SetAnchoredPosition(outwards * Vec2(0.4f * size.x, size.y / 2));
        // Starts with no height and full width, so the tooltip unfolds vertically.
        ScaleTo(tooltip->Owner(), 1.0f, 0.5).From({1, 0, 1});
    }
    TutorialPopupData popupData_;
    Ref<Entity> rectObj_;
};

// Points at a tab of the menu's bar, once.
class PopupTutorialMainMenu : public SVView {
public:
    Ref<RectBox> bar, PosTab;

    void OnSet(const Any& given) override {
        // The old value has to be taken before Store overwrites it, as OnAfterShow decides by it.
        wasShown_ = ThePreferences().Int("PREF_PASS_TUTORIAL_DAILYMIX_MAINMENU") == 1;
        Store("PREF_PASS_TUTORIAL_DAILYMIX_MAINMENU", 1);
        messageData_ = given.Or(MsgTransformPos());
        std::vector<float> numbers;
        for (const std::string& part : Split(messageData_.ValueString, "|")) {
            if (const auto number = ParseNumber<float>(part)) numbers.push_back(*number);
        }
        // Anything but exactly four numbers hides the marker and leaves the bar's width as it was.
        PosTab->Owner().SetActive(numbers.size() == 4);
        if (numbers.size() != 4) return;
        const float count = numbers[0], position = numbers[1], width = numbers[2], delta = numbers[3];
        bar->SetWidth(width * count);
        // For 5 tabs of width 80, position 2 gives 80 * (2.5 - 2.5) = 0, the middle of the bar;
        // position 4 gives 160. The delta is added unscaled.
        PosTab->SetAnchoredPosition({width * (position + 0.5f - count / 2) + delta, 0});
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        // A repeat closes without either callback and without a log entry, since those belong to
        // the two click handlers.
        if (wasShown_) OnClose();
    }
    void InitWorldPos(Vec3 worldPosTab) const { PosTab->Owner().SetPosition(worldPosTab); }
    // Only whether the text is empty matters here; its content does not move the marker.
    void SetPositionTabHighLight(const std::string& pos) const { PosTab->Owner().SetActive(!pos.empty()); }
    void OnOkClicked() {
        OnClose();
        // Stored before the callback, which can therefore already read the click.
        Store("PREF_CLICK_TUTORIAL_DAILYMIX_MAINMENU", 1);
        Tell(messageData_.CallbackYes);
        MessageBus::Announce({MessageBusType::OnClickDailyMixTab, {}});
        AnalyticsHelper::LogNormalAnalytic("dailymix_tutorial_show", "action", "click");
    }
    void OnCloseClicked() {
        OnClose();
        Tell(messageData_.CallbackNo);
        AnalyticsHelper::LogNormalAnalytic("dailymix_tutorial_show", "action", "close");
    }
    void OnKeyBack() override { OnCloseClicked(); }
    DESCRIBED(PopupTutorialMainMenu, bar, PosTab, SetPositionTabHighLight, OnOkClicked, OnCloseClicked)

private:
    MsgTransformPos messageData_;
    bool wasShown_ = false;
};

// A question on the result screen; it counts how often it was answered.
class PopupTutorialResultScreen : public SVView {
public:
    void OnSet(const Any& given) override { messageData_ = given.Or(MessageBoxDataModel()); }
    void OnOkClicked() { Answer(messageData_.OnYesButtonClicked, "click"); }
    // Closing in whatever way counts as a no, so the yes button must not call this method.
    void OnClose() override { Answer(messageData_.OnNoButtonClicked, "close"); }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(PopupTutorialResultScreen, OnOkClicked)

private:
    void Answer(const Delegate<void()>& callback, const char* action) {
        constexpr const char* kPasses = "PREF_PASS_TUTORIAL_DAILYMIX_RESULTSCREEN";
        // Keeps a second tap from raising the count and running a callback again.
        if (isClosing) return;
        SVView::OnClose();
        // A running count, not a mark: it grows by one for a yes as well as for a no.
        Store(kPasses, ThePreferences().Int(kPasses) + 1);
        Tell(callback);
        AnalyticsHelper::LogNormalAnalytic("favorite_tutorial_show", "action", action);
    }
    MessageBoxDataModel messageData_;
};

// A greeting over the menu, then the choice to take the tutorial or to skip it.
class TutorialScreenShot : public Component {
public:
    Ref<CanvasGroup> logo, lblHello, lblcotans, groupBtn;
    Event<> onShowMeStartGame;
    float timetmp = 2;  // seconds of a step

    void EffectOnBackGroundFinish() const {
        Sequence greeting;
        // With timetmp at 2 the steps take 1.5, 2 and 2 seconds, so the buttons are fully visible
        // 5.5 seconds after the logo. The value must stay above 0.5, or the first step has no
        // length.
        greeting.Append(FadeTo(*lblHello, 1, timetmp - 0.5)).Append(FadeTo(*lblcotans, 1, timetmp));
        greeting.Append(FadeTo(*groupBtn, 1, timetmp)).SetTarget(*this);
    }
    void CloseTutorial() {
        SceneManager::SetMenuState(MainMenuState::HideAll);
        Owner().SetActive(false);
        // Raised last, so listeners find the menu hidden and the greeting already inactive.
        onShowMeStartGame();
    }
    void PlayFirstSong() const { TutorialSong::AutoplayTutorialSong({}); }
    // Records the skip and returns to normal play, but leaves the greeting open; hiding it is up
    // to CloseTutorial.
    void CancelTutorial() const {
        Store("tutorial2", 1);
        GlobalService::Instance().SetPlayMode(GAME_PLAY_MODE::NORMAL);
    }
    DESCRIBED(TutorialScreenShot, logo, lblHello, lblcotans, groupBtn, onShowMeStartGame, timetmp,
              EffectOnBackGroundFinish, CloseTutorial, PlayFirstSong, CancelTutorial)

private:
    void OnEnabled() override {
        // Each time it is enabled the logo starts again from 0, and the rest of the greeting
        // follows when its fade is complete.
        FadeTo(*logo, 1, 0.5).From(0).OnComplete({this, &TutorialScreenShot::EffectOnBackGroundFinish});
    }
};

}  // namespace game
