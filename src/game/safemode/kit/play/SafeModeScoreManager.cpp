#include "game/safemode/kit/play/SafeModeScoreManager.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"

namespace game::safemode {

void SafeModeScoreManager::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::OnNoteHit, {this, &SafeModeScoreManager::OnNoteHit});
}

void SafeModeScoreManager::OnFirstFrame() {
    GameplayCore = SafeModeGameplayCore::Instance();
    ShowScore();
}

int SafeModeScoreManager::PointsOf(SafeModeHitResult hitResult) {
    switch (hitResult) {
        case SafeModeHitResult::Perfect: return 100;
        case SafeModeHitResult::Good: return 70;
        default: return 0;
    }
}

void SafeModeScoreManager::OnNoteHit(const EventData& data) {
    if (const auto* hit = Payload<SafeModeHitData>(data)) CaculateScore(hit->hitResult);
}
void SafeModeScoreManager::CaculateScore(SafeModeHitResult hitResult) {
    if (const int points = PointsOf(hitResult)) AddScore(points);
}
void SafeModeScoreManager::AddScore(int points) {
    CurrentScore += points;
    if (GameplayCore) GameplayCore->Result->score = CurrentScore;
    ShowScore();
}
void SafeModeScoreManager::ShowScore() const {
    if (scoreText) scoreText->SetText(engine::FormatNumber(CurrentScore, "N0"));
}

}  // namespace game::safemode
