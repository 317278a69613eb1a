#pragma once
#include "engine/base/events/Delegate.h"
#include "game/ui/popups/Dialog.h"

namespace game {

// A popup whose play button tells its opener, once.
class PlayOfferPopup : public Dialog {
public:
    void OnPlayClicked() {
        if (isClosing) return;
        OnClose();
        if (onPlay_) onPlay_();
    }
    DESCRIBED(PlayOfferPopup, OnPlayClicked)

protected:
    engine::Delegate<void()> onPlay_;
};

}  // namespace game
