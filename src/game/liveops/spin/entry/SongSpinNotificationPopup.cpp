/*
 * Puts a yes-or-no question to the player. The yes button, the close button and the back key all
 * end in Answer, which logs the choice, hands a yes to the service found by OnSet, and closes the
 * view.
 */
#include "engine/ui/widgets/Button.h"
#include "game/liveops/spin/SongSpinAnalytic.h"
#include "game/liveops/spin/SongSpinService.h"
#include "game/ui/views/SVView.h"

namespace game {

// Asks, once, whether the phone may tell when the jukebox is ready.
class SongSpinNotificationPopup : public SVView {
public:
    engine::Ref<engine::Button> _yesButton, _closeButton;

    void OnSet(const engine::Any& data) override { _songSpinService = data.Find<SongSpinService>(); }
    void OnKeyBack() override { OnButtonCloseClicked(); }
    void OnEnableFS() override {
        SVView::OnEnableFS();
        SongSpinAnalytic::LogNotificationRequestShow();
    }
    DESCRIBED(SongSpinNotificationPopup, _yesButton, _closeButton)

private:
    void OnCreated() override {
        SVView::OnCreated();
        _yesButton->clicked += {this, &SongSpinNotificationPopup::OnYesButtonClicked};
        _closeButton->clicked += {this, &SongSpinNotificationPopup::OnButtonCloseClicked};
    }
    void OnYesButtonClicked() { Answer(true); }
    void OnButtonCloseClicked() { Answer(false); }
    void Answer(bool isAllowed) {
        // A second tap during closing would otherwise log another click and ask the service again.
        if (isClosing) return;
        SongSpinAnalytic::LogNotificationRequestClick(isAllowed);
        // Without a service, a yes is still logged and the popup still closes.
        if (isAllowed && _songSpinService) _songSpinService->AskForNotificationPermission();
        OnClose();
    }
    SongSpinService* _songSpinService = nullptr;
};

}  // namespace game
