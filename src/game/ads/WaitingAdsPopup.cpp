#include "game/ads/AdHelper.h"
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// The popup that is shown while a rewarded video is being loaded. It closes when the wait is over, even if that
// happened before it had opened.
class WaitingAdsPopup : public SSController {
public:
    void OnCancelClicked() { MessageBus::Announce({MessageBusType::WaitingAdsCancel, {}}); }
    void OnKeyBack() override { OnCancelClicked(); }
    DESCRIBED(WaitingAdsPopup, OnCancelClicked)

private:
    void OnShow() override { Start(CloseWhenAnswered()); }
    engine::Routine CloseWhenAnswered() {
        co_await engine::Until([] { return !AdHelper::IsWaitingForVideo(); });
        OnClose();
    }
};

}  // namespace game
