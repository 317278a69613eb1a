#include "game/session/course/PauseScreen.h"

#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/songs/SongTitle.h"
#include "game/tiles/flick/TileFlick.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {
namespace {

// After a free revive, or one that was paid with coins, the song stands still until the tile on the line is tapped.
bool IsWaitingForTap(const GamePlayCore& core) {
    if (core.isPlaying || core.isPausedByInterupt || TheCounter().time_played <= 0) return false;
    const GamePlaySceneController* scene = core.SceneController();
    return !(scene && scene->IsEndLessPopupShowing) && GamePlayLoseLogic::Instance().GetLowestTile();
}

const char* HowToGoOn() {
    const auto due = GamePlayLoseLogic::Instance().GetDualLowestTile();
    const bool isFlicked = std::ranges::all_of(
        due, [](const auto& tile) { return dynamic_cast<const TileFlick*>(tile.Get()) != nullptr; });
    return isFlicked ? "waiting.flick" : "waiting.text";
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
    const bool isInvited = waited_ > patience;
    if (isInvited && !invitation->OwnActive()) invitationText->key = HowToGoOn();
    invitation->SetActive(isInvited);
}

}  // namespace game
