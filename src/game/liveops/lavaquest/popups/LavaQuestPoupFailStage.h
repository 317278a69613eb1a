#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

namespace game {

class LavaQuestRewardRow;

// Asks after a lost song whether to play on, which costs nothing, or to give up, and shows what is still to be won.
// When the quest's time is up comes the LavaQuestPopupFailStage.
class LavaQuestPoupFailStage : public LavaQuestPopupController {
public:
    engine::Ref<LavaQuestRewardRow> _rewards;
    engine::Ref<engine::Button> _giveUpButton, _playOnButton;

    void OnKeyBack() override { OnPlayOnClicked(); }
    DESCRIBED(LavaQuestPoupFailStage, _rewards, _giveUpButton, _playOnButton)

private:
    void OnCreated() override;
    void SetData(const engine::Any& data) override;
    double SpawnContent(double startTime) override;
    void OnGiveUpClicked();
    void OnPlayOnClicked();
};

}  // namespace game
