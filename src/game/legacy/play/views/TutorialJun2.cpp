#include "game/legacy/play/views/TutorialJun2.h"

#include "engine/files/Preferences.h"
#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/tiles/NoteStartSyncOp3.h"
#include "game/legacy/play/tiles/NoteTutorialJun2.h"
#include "game/player/GlobalService.h"
#include "game/ui/LocalizationData.h"

namespace game {

void TutorialJun2::OnFirstFrame() {
    engine::ThePreferences().SetInt(kShownKey, 1);
    letplay->SetActive(engine::ThePreferences().Int("CACHE_AB_TEST_TUTORIAL", -1) != 2);
    if (GlobalService::IsNewUser()) AnalyticsHelper::LogNormalAnalytic("FN Tutorial Start");
    noteTutorial->onClickNote += {this, &TutorialJun2::OnNoteTutorialClick};
    field->startObj->Owner().SetActive(false);
    field->gameplay->tilesContainer->SetActive(false);
    Start(ShowNote());
}

engine::Routine TutorialJun2::ShowNote() {
    constexpr float kAbove = 1200, kBelow = -1700;
    constexpr double kSeconds = 3;
    engine::Entity& note = noteTutorial->Owner();
    note.SetActive(true);
    for (bool isAgain = false;; isAgain = true) {
        araw->SetActive(isAgain);
        noteTutorial->ResetnoteTutorial();
        const float x = note.LocalPosition().x;
        engine::MoveLocalTo(note, {x, kBelow, 0}, kSeconds).From({x, kAbove, 0}).SetEase(engine::Ease::Linear);
        co_await engine::Seconds(kSeconds);
    }
}

void TutorialJun2::OnNoteTutorialClick(engine::Vec2 place) {
    TouchCover touch(0);
    touch.position = {place, 0};
    switch (noteTutorial->GetModePerfect(field->GetPerfectLocation(), field->GetRootPositionHit(touch))) {
        case NoteBase::kBad: return Say("olderPlay.tooFar");
        case NoteBase::kGood: return Say("olderPlay.almost");
        default: break;
    }
    Say("olderPlay.perfect");
    if (GlobalService::IsNewUser()) AnalyticsHelper::LogNormalAnalytic("FN Tutorial_tap_successfully");
    EndRoutines();  // the tile comes no more
    Start(StartSoon());
}

void TutorialJun2::Say(const char* key) const {
    message->text = LocalizationData::Get(key);
    engine::FadeTo(*message, 1, 0.3).From(0);
}

engine::Routine TutorialJun2::StartSoon() {
    co_await engine::Seconds(1.5);
    OkStartGame();
}

void TutorialJun2::OkStartGame() {
    if (!Owner().OwnActive()) return;  // it was skipped after the right tap
    noteTutorial->Owner().SetActive(false);
    if (GlobalService::IsNewUser()) GlobalService::Instance().isInTutorialNewUser = true;
    field->gameplay->OnStartGame();
    field->audio1->PauseForTutorial();
    Owner().SetActive(false);
}

}  // namespace game
