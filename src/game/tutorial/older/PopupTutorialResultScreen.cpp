/*
 * Asks a question and leads both the yes button and closing through Answer, which closes the view,
 * counts the answer, runs the matching callback and logs it.
 */
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

// A question on the result screen; it counts how often it was answered.
class PopupTutorialResultScreen : public SVView {
public:
    void OnSet(const Any& given) override { messageData_ = given.Or(MessageBoxDataModel()); }
    void OnOkClicked() { Answer(messageData_.OnYesButtonClicked, "click"); }
    void OnClose() override { Answer(messageData_.OnNoButtonClicked, "close"); }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(PopupTutorialResultScreen, OnOkClicked)

private:
    void Answer(const Delegate<void()>& callback, const char* action) {
        constexpr const char* kPasses = "PREF_PASS_TUTORIAL_DAILYMIX_RESULTSCREEN";
        // An answer that comes while the view is closing is neither counted nor passed on.
        if (isClosing) return;
        // The base's version by name: the override in this class would lead back into Answer.
        SVView::OnClose();
        ThePreferences().SetInt(kPasses, ThePreferences().Int(kPasses) + 1);
        ThePreferences().Save();
        if (callback) callback();
        AnalyticsHelper::LogNormalAnalytic("favorite_tutorial_show", "action", action);
    }
    MessageBoxDataModel messageData_;
};

}  // namespace game
