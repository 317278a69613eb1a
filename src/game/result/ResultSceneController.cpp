#include "game/result/ResultSceneController.h"

#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/PlaySettlement.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/progress/RollingScore.h"
#include "game/songlists/StarGroupUI.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

void ResultSceneController::OnFirstFrame() {
    SSController::OnFirstFrame();
    SmoothSwichScene::Instance().Show(false, 0.2f);
    const Counter& counter = TheCounter();
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    songName->SetText(song ? song->songName : "");
    artistName->SetText(song ? song->singerName : "");
    std::string points;
    RollingScore::AppendThousands(points, counter.score);
    score->SetText(points);
    perfect->SetNumber(counter.perfect);
    great->SetNumber(counter.great);
    good->SetNumber(counter.good);
    bad->SetNumber(counter.bad);
    stars->SetupStarIcons(std::min(counter.star, 3), std::max(counter.star - 3, 0));
    ProcessSongResult();
    AudioEffectManager::Instance().PlayBGwithCache(nullptr, 1);
    PlayerDataService::Instance().SetTutorialDone(true);  // whoever has ended a song knows how
}

void ResultSceneController::ProcessSongResult() {
    GlobalService::Instance().cacheIsTutorialDone = PlayerDataService::Instance().IsTutorialDone();
    const SongResultProcessedData result = SettlePlay(resolver_).data;
    best->SetActive(result.IsNewHigh);
    if (result.IsNewHigh) AudioEffectManager::Instance().PlayNewBestScore();
}

void ResultSceneController::OnReplayClick() {
    if (signalBus_) signalBus_->Fire(SongResultReplaySignal());
    GlobalService& session = GlobalService::Instance();
    const SongPtr song = session.CurrentSongPlay();
    session.SetSongToPlay(song, song->ActionPhase, session.playmode, "result", "replay");
    SmoothSwichScene::Instance().Show(true, 0.2f);
    SceneManager::OpenScene(Scenes::GamePlay);
}

void ResultSceneController::OnHomeClick() { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }

}  // namespace game
