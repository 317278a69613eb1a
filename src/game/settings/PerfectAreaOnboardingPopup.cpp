#include "game/analytics/FeatureTrackers.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using Tracking = PerfectAreaEventTracking;

}  // namespace

// Tells the player once that the perfect line can be moved.
class PerfectAreaOnboardingPopup : public Dialog {
public:
    void ButtonGoToSetting_OnClick() {
        if (isClosing) return;
        Tracking::LogPerfectZonePopupClick(Tracking::Status::setting);
        OnClose();
        SV_Root::Instance().LoadScreen(PopupID::PerfectAreaSettingPopup);
    }
    void ButtonNoThanks_OnClick() {
        Tracking::LogPerfectZonePopupClick(Tracking::Status::close);
        OnClose();
    }
    DESCRIBED(PerfectAreaOnboardingPopup, ButtonGoToSetting_OnClick, ButtonNoThanks_OnClick)
};

}  // namespace game
