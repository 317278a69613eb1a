#pragma once
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"

namespace game {

class LavaQuestRewardRow;

// After a lost song (when the quest's time is up it is the LavaQuestPopupFailStage): to play on, which costs nothing, or to give up. It shows what is still to be won.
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
