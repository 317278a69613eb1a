#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

namespace game {

// The time of the quest is up (a lost song has the LavaQuestPoupFailStage). The way home, and, as soon as the next quest is open, one into that.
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
