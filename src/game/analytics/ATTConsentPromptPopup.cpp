#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/ui/popups/MessagePopup.h"

namespace game {

// The message that explains the phone's question about tracking before it is asked.
class ATTConsentPromptPopup : public MessagePopup {
public:
    void OnSet(const engine::Any& data) override {
        const int order = engine::ThePreferences().Int("idfa_popup_show_count", 1);
        AnalyticsHelper::LogPairs("pre_idfa_popup_shown", {{"order_number", order}, {"placement", ""}});
        MessagePopup::OnSet(data);
    }
    DESCRIBED(ATTConsentPromptPopup)
};

}  // namespace game
