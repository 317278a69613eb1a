/*
 * Lays a marker over one tab of a bar, by numbers packed into the message's text, and reports how
 * the player answered. OnSet marks the tutorial as passed as soon as it opens, so a later opening
 * closes itself in OnAfterShow. Either answer closes the view first, then runs its callback and
 * logs the action.
 */
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/ui/RectBox.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/MsgTransformPos.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

// Points at a tab of the menu's bar, once.
class PopupTutorialMainMenu : public SVView {
public:
    Ref<RectBox> bar, PosTab;

    void OnSet(const Any& given) override {
        // Must be read before the next line writes 1, or the first showing would count as a
        // repeat.
        wasShown_ = ThePreferences().Int("PREF_PASS_TUTORIAL_DAILYMIX_MAINMENU") == 1;
        ThePreferences().SetInt("PREF_PASS_TUTORIAL_DAILYMIX_MAINMENU", 1);
        ThePreferences().Save();
        messageData_ = given.Or(MsgTransformPos());
        std::vector<float> numbers;
        for (const std::string& part : Split(messageData_.ValueString, "|")) {
            // Parts that are no numbers are dropped, so "4|x|100|0" yields three and the marker is
            // hidden.
            if (const auto number = ParseNumber<float>(part)) numbers.push_back(*number);
        }
        PosTab->Owner().SetActive(numbers.size() == 4);
        if (numbers.size() != 4) return;
        const float count = numbers[0], position = numbers[1], width = numbers[2], delta = numbers[3];
        bar->SetWidth(width * count);
        // The tab's middle, measured from the bar's: with 4 tabs of width 100, position 1 and
        // delta 0 it is 100 * (1 + 0.5 - 2) = -50. Positions count from 0.
        PosTab->SetAnchoredPosition({width * (position + 0.5f - count / 2) + delta, 0});
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        if (wasShown_) OnClose();
    }
    void InitWorldPos(Vec3 worldPosTab) const { PosTab->Owner().SetPosition(worldPosTab); }
    void SetPositionTabHighLight(const std::string& pos) const { PosTab->Owner().SetActive(!pos.empty()); }
    void OnOkClicked() {
        OnClose();
        ThePreferences().SetInt("PREF_CLICK_TUTORIAL_DAILYMIX_MAINMENU", 1);
        ThePreferences().Save();
        if (messageData_.CallbackYes) messageData_.CallbackYes();
        MessageBus::Announce({MessageBusType::OnClickDailyMixTab, {}});
        AnalyticsHelper::LogNormalAnalytic("dailymix_tutorial_show", "action", "click");
    }
    void OnCloseClicked() {
        OnClose();
        if (messageData_.CallbackNo) messageData_.CallbackNo();
        AnalyticsHelper::LogNormalAnalytic("dailymix_tutorial_show", "action", "close");
    }
    void OnKeyBack() override { OnCloseClicked(); }
    DESCRIBED(PopupTutorialMainMenu, bar, PosTab, SetPositionTabHighLight, OnOkClicked, OnCloseClicked)

private:
    MsgTransformPos messageData_;
    bool wasShown_ = false;
};

}  // namespace game
