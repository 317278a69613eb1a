#include "game/session/course/PauseScreen.h"

#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/songs/SongTitle.h"

namespace game {
namespace {

// After a free revive, or one that was paid with coins, the song stands still until the tile on the line is tapped.
bool IsWaitingForTap(const GamePlayCore& core) {
    if (core.isPlaying || core.isPausedByInterupt || TheCounter().time_played <= 0) return false;
    const GamePlaySceneController* scene = core.SceneController();
    return !(scene && scene->IsEndLessPopupShowing) && GamePlayLoseLogic::Instance().GetLowestTile();
}

}  // namespace

void PauseScreen::PlayOn() const { GamePlayCore::Instance().UnPauseInterup(); }
void PauseScreen::BeginAgain() const {
    if (GamePlaySceneController* scene = GamePlayCore::Instance().SceneController()) scene->Restart();
}
void PauseScreen::GoHome() const {
    if (GamePlaySceneController* scene = GamePlayCore::Instance().SceneController()) scene->LeaveForHome();
}

void PauseScreen::OnFrame() {
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    const bool isOn = core && !core->isEnded, isPaused = isOn && core->IsPausedByInterupt();
    if (isPaused && !hint->Active()) {
        songName->text = TitleOf(core->Song());
        for (const auto& part : again) part->SetActive(!GlobalService::Instance().IsLavaQuestMode());
        GamePlayLoseLogic::Instance().WaitOnNextTile();
    }
    hint->SetActive(isPaused);
    const bool isTold = lesson && lesson->Active();
    waited_ = isOn && !isTold && IsWaitingForTap(*core) ? waited_ + engine::TheClock().delta : 0;
    invitation->SetActive(waited_ > patience);
}

}  // namespace game
