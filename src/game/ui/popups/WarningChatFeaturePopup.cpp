#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/popups/Dialog.h"

namespace game {

// Tells how long the player may not chat.
class WarningChatFeaturePopup : public Dialog {
public:
    engine::Ref<engine::Label> lblMidTime;

    void OnSet(const engine::Any& seconds) override {
        lblMidTime->SetText(TimeLeftLabel::Format(engine::TimeSpan::FromSeconds(seconds.Or(0)), TimeLeftForm::Clock));
    }
    DESCRIBED(WarningChatFeaturePopup, lblMidTime)
};

}  // namespace game
