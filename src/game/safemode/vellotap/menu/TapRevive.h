#pragma once
#include "engine/ui/Label.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

// Waits for a tap before a revived play counts down.
class TapRevive final : public PopupUI<TapRevive> {
public:
    engine::Ref<engine::Button> _tapScreen;
    engine::Ref<engine::Label> _txtTapToPlay;
    void HandleTapToPlay();
    DESCRIBED(TapRevive, _tapScreen, _txtTapToPlay, HandleTapToPlay)

private:
    void OnFirstFrame() override { _tapScreen->clicked += {this, &TapRevive::HandleTapToPlay}; }
    void OnEnabled() override;
    void OnDisabled() override;
    bool isTapped_ = false;
};

}  // namespace game::vellotap
