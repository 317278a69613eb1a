#include "game/legacy/play/views/ContinuePopUpControllerSyncOp3.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/widgets/CountdownView.h"
#include "game/legacy/play/OlderPlayController.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/views/RecordView.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/log/LogActionService.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/Stars.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr int kFullOffers = 2;

bool IsImproved() { return ConfigManager::Instance().GameConfigsFrb().improveContinue; }
void Log(const char* event) {
    if (IsImproved()) AnalyticsHelper::LogNormalAnalytic(event);
}

// Records from before there was a multiplier have only the plain score, which counts for both.
int BestScore() {
    const auto record = PlayerDataService::Instance().GetSongData(GlobalService::Instance().CurrentSongPlay().get());
    if (!record) return 0;
    if (record->scoreMult == 0) record->scoreMult = record->score;
    return MultiplierSystem::Instance().IsUsingMultiplier() ? record->scoreMult : record->score;
}

}  // namespace

void ContinuePopUpControllerSyncOp3::OnSet(const engine::Any& data) {
    constexpr float kSeconds = 8;
    maingame_ = data.Find<OlderPlayController>();
    if (!maingame_) maingame_ = engine::TheWorld().FindAny<OlderPlayController>();
    if (ContinuePopUpAB_Apr1::Shared().isActivePopup) SceneManager::ClosePopupWithName("ContinuePopupABApr1");
    isAnswered_ = wasReminded_ = false;
    objPup1->SetActive(true);
    objPup2->SetActive(false);
    priceToContinue_ = 0;
    if (maingame_) {
        maingame_->gamelogic->field->canTouch = false;
        priceToContinue_ = maingame_->gamelogic->GetPriceForContinuePlaying();
        maingame_->gamelogic->ReportHeadset();
        ShowHowNear();
    }
    option1->SetActive(!maingame_ || maingame_->NumContinue() < kFullOffers);
    lbPriceToContinue->text = "x " + std::to_string(priceToContinue_);
    pay->SetInteractable(maingame_ && PlayerDataService::Instance().GetRuby() >= priceToContinue_);
    countdown->DoCountdown(kSeconds, 1, {this, &ContinuePopUpControllerSyncOp3::FinishGame});
    if (IsImproved()) {
        AnalyticsHelper::LogEventSongReviveImpression(*GlobalService::Instance().CurrentSongPlay(), "normal", "single");
    }
    messages_.Add(MessageBusType::RewardForContinueGame,
                  {this, &ContinuePopUpControllerSyncOp3::ShowVideoRewardSuccess});
}

void ContinuePopUpControllerSyncOp3::OnDisabled() {
    countdown->StopCountdown();
    messages_.Clear();
}

void ContinuePopUpControllerSyncOp3::ShowHowNear() const {
    const NoctaviaGameplayData& play = NoctaviaGameplayData::Instance();
    const int star = play.Star(), tiles = play.GetNumTileTillNextStar();
    const int score = TheCounter().GetQuantity(Counter::KeyScore), lacking = BestScore() - score;
    const bool isStarNext = lacking >= 1 && tiles <= lacking && star < Counter::maxSegenment;
    starView->Owner().Parent()->SetActive(isStarNext);
    starView->SetVisible(isStarNext && star < kStars, 0);
    starView->ShowNumRecord(star + 1, false);
    crownView->SetVisible(isStarNext && star >= kStars, 0);
    crownView->ShowNumRecord(star - kStars + 1, true);
    const auto say = [this](const char* key, int count) {
        lbMessage->text = LocalizationData::Fill(key, {{"{count}", count}});
    };
    if (lacking < 1) say("olderPlay.newBest", score);
    else if (isStarNext) say("olderPlay.toStar", tiles);
    else if (tiles > lacking) say("olderPlay.toBest", lacking);
    else lbMessage->text.clear();
}

void ContinuePopUpControllerSyncOp3::Answer(bool goesOn) {
    isAnswered_ = true;
    countdown->StopCountdown();
    SceneManager::CloseScene();
    if (maingame_) goesOn ? maingame_->ContinueGame(false) : maingame_->EndGame();
}

void ContinuePopUpControllerSyncOp3::ContinueGame() {
    PlayerDataService& player = PlayerDataService::Instance();
    if (isAnswered_ || !maingame_ || player.GetRuby() < priceToContinue_) return;
    player.AddRuby(-priceToContinue_, false);
    Answer(true);
    LogActionService::Instance().logRubySpent(priceToContinue_, RubySpendType::To_Continue_Game);
    Log("Continue_UseDiamond");
}

void ContinuePopUpControllerSyncOp3::ShowVideoReward() {
    if (isAnswered_) return;
    countdown->StopCountdown();
    AdHelper::ShowRewardedVideoAds(TypeReward::ContinueGame, "ContinuePopup", "reborn");
}
void ContinuePopUpControllerSyncOp3::ShowVideoRewardSuccess(const Message&) {
    if (isAnswered_) return;
    Answer(true);
    Log("Continue_UseRewardAds");
}

void ContinuePopUpControllerSyncOp3::FinishGame() {
    if (isAnswered_) return;
    Log("Continue_Close");
    AnalyticsHelper::LogClickItem("Finish Game");
    Answer(false);
}

void ContinuePopUpControllerSyncOp3::OnKeyBack() {
    if (SSSceneManager::Instance()->M_IsBusy() || SceneManager::GetIsLoadingShield() || AdHelper::IsShowing()) return;
    if (!IsImproved() || std::exchange(wasReminded_, true)) return FinishGame();
    countdown->StopCountdown();
    objPup1->SetActive(false);
    objPup2->SetActive(true);
    Log("Continue_Remind");
}

}  // namespace game
