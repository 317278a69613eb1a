#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

namespace game {

// Tells that the quest's time is up, and leads home or, as soon as it is open, into the next quest. After a lost song
// comes the LavaQuestPoupFailStage.
class LavaQuestPopupFailStage : public LavaQuestPopupController {
public:
    engine::Ref<engine::Button> _homeButton, _replayButton;

    void OnKeyBack() override { OnHomeClicked(); }
    DESCRIBED(LavaQuestPopupFailStage, _homeButton, _replayButton)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnHidden() override { Owner().SetActive(false); }
    void OnHomeClicked();
    void OnReplayClicked();
};

}  // namespace game
