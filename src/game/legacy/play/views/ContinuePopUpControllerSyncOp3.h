#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class CountdownView;
class OlderPlayController;
class RecordView;

// The older offer to go on after a miss: says how near the next star or the best score is, and answers once. Developers
// open it over a lost older play with "open.popup OlderContinue".
class ContinuePopUpControllerSyncOp3 : public SSController {
public:
    engine::Ref<CountdownView> countdown;
    engine::Ref<engine::Label> lbMessage, lbPriceToContinue;
    engine::Ref<engine::Button> pay;
    engine::Ref<engine::Entity> option1;           // a video in place of diamonds: two times in a play
    engine::Ref<engine::Entity> objPup1, objPup2;  // the offer, and the reminder after the first back key
    engine::Ref<RecordView> starView, crownView;   // with the one that comes next

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void ContinueGame();  // for diamonds
    void ShowVideoReward();
    void FinishGame();
    DESCRIBED(ContinuePopUpControllerSyncOp3, countdown, lbMessage, lbPriceToContinue, pay, option1, objPup1, objPup2,
              starView, crownView, ContinueGame, ShowVideoReward, FinishGame)

private:
    void OnDisabled() override;
    void ShowHowNear() const;
    void ShowVideoRewardSuccess(const Message&);
    void Answer(bool goesOn);
    engine::Ref<OlderPlayController> maingame_;
    MessageSubscriptions messages_;
    int priceToContinue_ = 0;
    bool isAnswered_ = true, wasReminded_ = false;
};

}  // namespace game
