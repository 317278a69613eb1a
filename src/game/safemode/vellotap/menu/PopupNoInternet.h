#pragma once
#include "game/kit/signals/Listening.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

// There is no connection. It goes once there is one and the player tries again.
class PopupNoInternet final : public PopupUI<PopupNoInternet>, protected Listening {
public:
    engine::Ref<engine::Button> _btnRetry;
    void Retry();
    void HideAll() { Close(); }
    DESCRIBED(PopupNoInternet, _btnRetry, Retry)

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

// Whether the phone has a connection; shows the popup when it has none.
bool RequireInternet();

}  // namespace game::vellotap
