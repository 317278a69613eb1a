#include "game/tiles/handlers/MultiDiffEndlessPostGameplayHandler.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ISongResultProcessor.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/Counter.h"

namespace game {
namespace {

constexpr int kAll = 99;

SongResultContext ResultOf(const ConfigSongDataItem& song) {
    const Counter& counter = TheCounter();
    return {.SongId = song.GetCorrectSongId(),
            .Score = counter.GetQuantity(Counter::KeyScore),
            .Star = std::min(counter.star, 3),
            .Crown = std::max(counter.star - 3, 0)};
}

}  // namespace

void MultiDiffEndlessPostGameplayHandler::ProcessResult(GamePlayCore&) {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    processor_.Process(ResultOf(*song));
    if (TheCounter().star < 3 || !song->IsEasiestDifficulty()) return;
    PlayerDataService& player = PlayerDataService::Instance();
    for (const SongPtr& harder : song->GetHarderDifficulties(kAll)) {
        if (player.GetSongData(harder.get())) continue;
        player.GetPlayerData().UpdateSongDataScore(harder->id, 0, 0, 0, false, harder->zrmID);
        player.ForceSave(false);
        AnalyticsHelper::LogNormalAnalytic("multi_diff_song_unlock", "play_easiest_diff", harder->IdToString());
    }
}

EndlessPostGameplayHandler::PlaySong MultiDiffEndlessPostGameplayHandler::GetMultiDiffCallback() {
    return &MultiDiffEndlessPostGameplayHandler::PlayMultiDiff;
}

void MultiDiffEndlessPostGameplayHandler::PlayMultiDiff(const SongPtr& song) {
    GlobalService& session = GlobalService::Instance();
    AnalyticsHelper::LogSongEndlessMode(*session.CurrentSongPlay(), "multi_diff", "multi_diff");
    session.SetSongToPlay(song, song->ActionPhase, GAME_PLAY_MODE::NORMAL, "song_end", "endless");
    AnalyticsHelper::LogSongClick(*song, "multi_diff");
    SceneManager::OpenScene(Scenes::GamePlay);
}

}  // namespace game
